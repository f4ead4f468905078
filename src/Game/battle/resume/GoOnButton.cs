namespace Lanternhold;

/// <summary>On the door of a mode, in place of what that is: goes on with its battle that waits.</summary>
public sealed class GoOnButton : Button
{
    FeatureDoor door = null!;
    ModeType mode;

    public static void Add(FeatureDoor door, ModeType mode)
    {
        var made = Assets.Load<Template>("Prefabs/mode_go_on")!.Create<GoOnButton>(door.Object);
        (made.door, made.mode) = (door, mode);
        made.Clicked = () => ResumeCampaignService.GoOn(mode);
        // he may have given it up behind the door
        new Listeners { { EventName.Ui.PopModalHomeCheck, made.Show } }.Begin(EventManager, made.WhileAlive);
        made.Show();
    }

    void Show()
    {
        var waits = ResumeCampaignService.HaveResumeData(mode);
        Object.SetActive(waits);
        door.words?.Object.SetActive(!waits);
    }
}
