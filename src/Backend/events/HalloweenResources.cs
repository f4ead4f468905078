namespace Lanternhold.Online;

/// <summary>Pickaxes, radars and dynamite of the mining feast.</summary>
static class HalloweenResources
{
    const int pickaxe = 747, radar = 748, dynamite = 749;

    /// <summary>What grows again in a day, and all packs of one together.</summary>
    const int mostADay = 1000;

    static async Task<long> Balance(Call call, long id) =>
        await call.One<long>("SELECT number FROM event_balance WHERE player_id = @Player AND resource_id = @id AND run = @run", new { call.Player, id, run = (await HalloweenRun.Last(call)).Number });

    [Procedure("get_halloween_resource", Reads = true)]
    static async Task<object> Read(Call call) => await Balance(call, call.Whole("input_resource_id", pickaxe, dynamite));

    /// <param name="change">More, or fewer.</param>
    static async Task<ErrorCode> Change(Call call, long id, long change)
    {
        var run = await HalloweenRun.Last(call);
        if (!run.IsOpen(call)) return ErrorCode.halloween_ended;
        var number = await Balance(call, id) + change;
        if (number < 0) return ErrorCode.nagative_pickaxe;
        if (change > 0)
        {
            var today = await Allowance.Today(call, $"halloween/{id}");
            if (today.Number + change > mostADay && !call.IsDeveloper) throw new ImpossibleException($"{call.Player} wants {change} more of {id} after {today.Number} today");
            today.Number = (int)Math.Min(int.MaxValue, today.Number + change);
            await today.Keep(call);
        }
        await call.Do("INSERT INTO event_balance VALUES (@Player, @id, @run, @number) ON CONFLICT (player_id, resource_id) DO UPDATE SET run = @run, number = @number",
            new { call.Player, id, run = run.Number, number });
        return ErrorCode.Success;
    }

    [Procedure("update_halloween_resource")]
    static async Task<object> Update(Call call) => await Change(call, call.Whole("input_resource_id", pickaxe, dynamite), call.Whole("input_value", from: int.MinValue));

    /// <summary>What the player says that he has: his purse is what counts. Upwards it counts as any other gain, up to what a day can bring.</summary>
    [Procedure("set_halloween_resource")]
    static async Task<object> Set(Call call)
    {
        var id = call.Whole("input_resource_id", pickaxe, dynamite);
        var left = mostADay - (await Allowance.Today(call, $"halloween/{id}")).Number;
        return await Change(call, id, Math.Min(left, call.Whole("input_value") - await Balance(call, id))) is ErrorCode.Success ? Call.Done : ErrorCode.halloween_ended;
    }
}
