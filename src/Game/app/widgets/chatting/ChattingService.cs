namespace Lanternhold;

/// <summary>Lets units and helpers say short lines in speech bubbles.</summary>
public static class ChattingService
{
    static ChattingData[] All => Assets.Load<ChattingConfig>()?.dataGroups ?? [];

    /// <summary>What a unit has to say in a situation, or null.</summary>
    public static ChattingData? GetChattingData(int id, ChattingType type) => Array.Find(All, data => data.chattingType == type && data.id.Contains(id));

    /// <summary>The lines of one dialog of that kind, any of them; one empty line when there is none.</summary>
    public static string[] GetDialog(ChattingType type) => U.GetRandom([.. All.Where(data => data.chattingType == type)])?.contents ?? [""];

    /// <summary>A unit says one of its lines, if it has any, over the speaker; for so many seconds, or with 0 until somebody hides it.</summary>
    public static void ShowDialog(ChattingType chattingType, int id, SceneObject parent, int layer, float timer, float delayToShow = 0)
    {
        if (delayToShow > 0) Later().Forget("Something that a unit says");
        else if (GetChattingData(id, chattingType) is { contents.Length: > 0 } data) ShowDialog(parent, Rng.Game.Pick(data.contents), layer, timer)?.MakeRoom();

        async Task Later()
        {
            await Wait.Seconds(delayToShow, Clock.Unscaled, SceneLoadAsync.WhileScene);
            if (parent.Exists()) ShowDialog(chattingType, id, parent, layer, timer);
        }
    }

    /// <summary>The line of that key.</summary>
    public static ChattingDialog? ShowDialog(SceneObject parent, string content, int layer, float timer)
    {
        var dialog = PoolService.Spawn<ChattingDialog>("Prefabs/chatting_dialog", parent.Position, parent: parent);
        dialog?.ShowDialog(Texts.Get("chatting", content), layer, timer);
        return dialog;
    }
}
