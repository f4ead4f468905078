namespace Lanternhold.Tests;

public sealed class FeatureTests : OwnFolder
{
    /// <summary>Fails at whatever it is asked for.</summary>
    sealed class Broken : Feature
    {
        public Broken() => (Window, News, Door) = (ModalKey.Language, () => throw new InvalidOperationException("no news"), new(HomeSide.Home, "egg", "home", "events"));

        static InvalidOperationException Fault => new("broken");
        public override Task AtStart() => throw Fault;
        public override void AtHome(SceneObject home) => throw Fault;
        public override Task<bool> Ask() => throw Fault;
        public override Func<Task<bool>> Return() => throw Fault;
    }

    sealed class Well : Feature
    {
        public readonly List<string> Heard = [];
        public int Waiting = 3;

        public Well() => (Window, News, Door) = (ModalKey.Setting, () => Waiting, new(HomeSide.Home, "clover", "home", "draw"));

        public override Task AtStart() { Heard.Add("start"); return Task.CompletedTask; }
        public override void AtHome(SceneObject home) => Heard.Add("home");
        public override Task<bool> Ask() { Heard.Add("ask"); return Task.FromResult(true); }
        public override Func<Task<bool>> Return() => () => { Heard.Add("return"); return Task.FromResult(true); };
    }

    [Fact]
    public void A_feature_has_its_door_and_has_its_turn_whatever_fails_before_it()
    {
        var well = new Well();
        Host.Start();
        Preferences.Open(folder);
        Preferences.Set("accepted_policy", 1);
        AppScenes.Register();
        Features.All.AddRange([new Broken(), well]);
        Scenes.Load(SceneConstant.LoaderScene).Forget();
        Host.Run(8);
        Assert.Equal(["start", "home", "ask", "return"], well.Heard);
        var doors = UILoader.TopScreen!.Object.GetAll<FeatureDoor>(inactive: true).ToDictionary(door => door.screenKey);
        Assert.Equal((true, false), (HasBadge(ModalKey.Setting), HasBadge(ModalKey.Language)));
        // at home there is room for few: all others are behind one of them
        doors[ModalKey.More].Press();
        Host.Run(1);
        UILoader.TopModal!.Object.GetAll<FeatureDoor>().Single(static door => door.screenKey == ModalKey.Setting).Press();
        Host.Run(1);
        Assert.True(UILoader.IsCurrentModal(ModalKey.Setting));

        // who was there knows what waits, until there is more of it
        for (var window = 0; window < 2; window++)
        {
            UILoader.PopModal().Forget();
            Host.Run(1);
        }
        Assert.False(HasBadge(ModalKey.Setting));
        foreach (var (waiting, isNew) in new[] { (1, false), (2, true) })
        {
            well.Waiting = waiting;
            EventManager.Emit(EventName.Ui.CheckHomeNoti);
            Assert.Equal(isNew, HasBadge(ModalKey.Setting));
        }

        // home asks nothing while there is something to read
        UILoader.ShowNotiPowerChange(2, 1);
        EventManager.Emit(EventName.Shop.CheckAutoShowOffer);
        Host.Run(1);
        Assert.Equal(4, well.Heard.Count);
        Host.Run(3);
        Assert.Equal(5, well.Heard.Count);

        bool HasBadge(string window) => doors[window].badge!.Object.ActiveSelf;
    }
}
