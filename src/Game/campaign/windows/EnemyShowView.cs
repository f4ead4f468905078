namespace Lanternhold;

/// <summary>Somebody who comes in a battle, with a mark when the player has never met him. A press tells more.</summary>
public sealed class EnemyShowView : Button
{
    [Field(Required = true)] public Portrait face = null!;
    [Field(Required = true)] public Text name = null!;
    [Field(Required = true)] public Element newEnemy = null!;

    public void SetData(int enemy, int level)
    {
        (face.rig, face.colours) = ($"unit-{enemy}", U.IsBoss(enemy) ? "main=red" : "main=straw");
        name.text = Texts.Get("unit", $"unit_{enemy}");
        newEnemy.Object.SetActive(!WorldMapService.IsMetEnemy(enemy));
        Clicked = () => UILoader.ShowModal(ModalKey.EnemyInfo, new EnemyNewInfoProperty(enemy, level)).Forget();
    }
}
