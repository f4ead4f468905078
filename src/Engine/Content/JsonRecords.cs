using System.Collections;
using System.Reflection;
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;

namespace Lanternhold.Engine;

/// <summary>
/// Which members JSON has of a record. They are read and set by reflection: the usual resolver compiles two methods for each of them,
/// and the start of the game needs a thousand members.
/// </summary>
sealed class JsonRecords : DefaultJsonTypeInfoResolver
{
    const BindingFlags seen = BindingFlags.Instance | BindingFlags.Public;

    public override JsonTypeInfo GetTypeInfo(Type type, JsonSerializerOptions options)
    {
        // lists have entries, and what has no plain constructor wants all its values at once
        if (type.IsAssignableTo(typeof(IEnumerable)) || !type.IsValueType && type.GetConstructor(Type.EmptyTypes) == null) return base.GetTypeInfo(type, options);
        var record = JsonTypeInfo.CreateJsonTypeInfo(type, options);
        if (record.Kind != JsonTypeInfoKind.Object) return record;
        record.CreateObject = () => Activator.CreateInstance(type)!;
        var nullability = new NullabilityInfoContext();
        foreach (var member in MembersOf(type)) record.Properties.Add(Describe(member, record, nullability));
        return record;
    }

    /// <summary>Base classes first, fields before properties.</summary>
    static IEnumerable<MemberInfo> MembersOf(Type type)
    {
        IEnumerable<MemberInfo> members = type.GetFields(seen);
        if (!type.IsDefined(typeof(StoresFieldsAttribute), inherit: true))
            members = members.Concat(type.GetProperties(seen).Where(property => property.GetMethod is { IsPublic: true } && property.GetIndexParameters().Length == 0));
        return members.Where(member => !member.IsDefined(typeof(NotStoredAttribute))).DistinctBy(member => member.Name)
            .OrderBy(member => Depth(member.DeclaringType)).ThenBy(member => member is PropertyInfo).ThenBy(member => member.HasMetadataToken() ? member.MetadataToken : 0);
    }

    static int Depth(Type? type) => type == null ? 0 : 1 + Depth(type.BaseType);

    static JsonPropertyInfo Describe(MemberInfo own, JsonTypeInfo record, NullabilityInfoContext nullability)
    {
        var (field, property) = (own as FieldInfo, own as PropertyInfo);
        var type = field?.FieldType ?? property!.PropertyType;
        var member = record.CreateJsonPropertyInfo(type.IsEnum ? typeof(object) : type, own.GetCustomAttribute<KeyAttribute>()?.Name ?? own.Name);
        (member.AttributeProvider, member.CustomConverter) = (own, type.IsEnum ? new EnumMemberConverter(type) : null);
        if (field != null) (member.Get, member.Set) = (field.GetValue, field.IsInitOnly ? null : field.SetValue);
        else (member.Get, member.Set) = (property!.GetValue, property.SetMethod is { IsPublic: true } ? property.SetValue : null);
        if (!type.IsValueType) member.IsSetNullable = (field != null ? nullability.Create(field) : nullability.Create(property!)).WriteState != NullabilityState.NotNull;
        // a collection without setter is filled in place
        if (member.Set == null && !type.IsArray && (type.IsAssignableTo(typeof(IList)) || type.IsAssignableTo(typeof(IDictionary))))
            member.ObjectCreationHandling = JsonObjectCreationHandling.Populate;
        return member;
    }
}
