using System.Text.Json.Nodes;
using Lanternhold.Online;

namespace Lanternhold.Tests;

/// <summary>What was earned or paid arrives once, whoever does not answer, and however often the game is ended.</summary>
public sealed class KeptCallsTests : OwnFolder
{
    readonly Random dice = new(7);

    /// <summary>What a counter on the other side has heard, each call once.</summary>
    readonly Dictionary<string, long> counted = [];

    /// <summary>The chance that a question, or its answer, is lost.</summary>
    double lossy;

    public KeptCallsTests() => Start();

    void Start()
    {
        Host.Start();
        Preferences.Open(folder);
        BackendManager.Answer(next => async request =>
        {
            if (dice.NextDouble() < lossy) throw new InvalidOperationException("The question is lost");
            var reply = request.Procedure == "count" ? Count(request) : await next(request);
            return dice.NextDouble() < lossy ? throw new InvalidOperationException("The answer is lost") : reply;
        });
    }

    Reply Count(Request request)
    {
        counted.TryAdd(request.Id, JsonNode.Parse(request.Parameters)!["number"]!.GetValue<long>());
        return new(200, "0");
    }

    /// <summary>The disk is written beside the game, so a step takes a little.</summary>
    static void Run(double seconds)
    {
        for (var end = Time.RealNow + seconds; Time.RealNow < end;)
        {
            Host.Run(1);
            Thread.Sleep(1);
        }
    }

    void Finish()
    {
        lossy = 0;
        KeptCalls.Send().Forget();
        Run(60);
        Assert.False(KeptCalls.IsOpen(_ => true));
    }

    [Fact]
    public void Sums_count_once_whoever_does_not_answer_and_however_often_the_game_ends()
    {
        var earned = 0L;
        lossy = .3;
        for (var run = 0; run < 6; run++, Start())
            for (var step = 0; step < 8; step++)
            {
                var part = dice.Next(1, 100);
                KeptCalls.Add("count", null, "number", part);
                earned += part;
                Run(dice.NextDouble() * 20);
                // what the player sees is right at every moment, but for an answer that was lost
                Assert.InRange(counted.Values.Sum() + Player.Get<PlayerKeptCalls>().calls.Sum(static call => call.amount), earned, earned * 2);
            }
        Finish();
        Assert.Equal(earned, counted.Values.Sum());
        Assert.InRange(counted.Count, 2, 47);
    }

    [Fact]
    public void Mail_is_paid_once_and_waits_at_home()
    {
        MailService.Init().Forget();
        Run(1);
        SendMail(8);
        lossy = .3;
        for (var run = 0; run < 6; run++, Start())
        {
            MailService.Init().Forget();
            Run(40);
        }
        MailService.Init().Forget();
        Finish();
        Assert.Equal(80, Player.Get<PlayerDailyReward>().dailyRewards.Sum(reward => reward.resNumber));
    }

    void SendMail(int count) => Task.Run(async () =>
    {
        var database = Database.Alone(Path.Combine(folder, "online.db"));
        var clock = new Players.Calendar { Now = new(TimeService.CurrentGmtTime, TimeSpan.Zero) };
        await database.Change(async connection =>
        {
            var call = new Call(connection, database, clock, default) { Device = new() { PlayerId = LoginActionWrapper.GetUserId() } };
            for (var letter = 0; letter < count; letter++) await Mail.Send(call, $"letter/{letter}", "", "0-1-10-0-0");
            return 0;
        });
    }).Wait();
}
