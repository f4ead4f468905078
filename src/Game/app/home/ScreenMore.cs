namespace Lanternhold;

/// <summary>The window with all doors at home: as high as there are doors by now.</summary>
public sealed class ScreenMore : ModalCommon
{
    /// <summary>Above the first line, and below the names of the last.</summary>
    const float around = 230;

    [Field(Required = true)] public HomeDoors doors = null!;

    public override void OnFrame()
    {
        base.OnFrame();
        panel!.height = around + doors.Box.Height * doors.Object.LocalScale.Y;
    }
}
