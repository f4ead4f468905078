using System.Text.Json;
using System.Text.Json.Serialization;

namespace Lanternhold;

/// <summary>A way to get a pack, and how often it goes.</summary>
public sealed class PackData
{
    public PurchaseType purchaseType;
    public int purchaseCount = 1;
}

/// <summary>How often something was had in each way. It is kept as <c>{"Free":{"purchaseType":0,"purchaseCount":1}}</c>, and was <c>{"Free":1}</c> once.</summary>
[JsonConverter(typeof(PurchasesConverter))]
public sealed class Purchases : Dictionary<PurchaseType, int>
{
    public void Add(PurchaseType type) => this[type] = this.GetValueOrDefault(type) + 1;
}

sealed class PurchasesConverter : JsonConverter<Purchases>
{
    public override Purchases Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
    {
        var purchases = new Purchases();
        foreach (var (way, count) in JsonSerializer.Deserialize<Dictionary<PurchaseType, JsonElement>>(ref reader, options) ?? [])
            purchases[way] = Math.Max(0, count.ValueKind == JsonValueKind.Number ? count.Deserialize<int>(options) : count.Deserialize<PackData>(options)?.purchaseCount ?? 0);
        return purchases;
    }

    public override void Write(Utf8JsonWriter writer, Purchases purchases, JsonSerializerOptions options) =>
        JsonSerializer.Serialize(writer, purchases.ToDictionary(pair => pair.Key, pair => new PackData { purchaseType = pair.Key, purchaseCount = pair.Value }), options);
}
