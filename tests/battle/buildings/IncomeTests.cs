namespace Lanternhold.Tests;

public class IncomeTests
{
    [Fact]
    public void A_label_says_what_a_building_will_pay_and_by_night_only_houses_do()
    {
        using var battle = Battle.Start();
        battle.Build(31001, 3);
        battle.Build(33002, 3);
        var (field, house) = (Label(battle.Build(33003, 3)), Label(battle.Build(33001)));
        Assert.Equal("+3", field.numberTxt.text);

        IncomeService.Add(IncomeType.Farm, new() { value = 2 });
        IncomeService.Add(IncomeType.Farm, new() { value = .5f, type = IncomeSourceContainer.Percent });
        battle.Run(.2f);
        Assert.Equal(("+6.5", "+1"), (field.numberTxt.text, house.numberTxt.text));
        Assert.True(field.transContent.ActiveInHierarchy);
        // whatever takes from it, it asks for nothing
        var blight = new IncomeSourceContainer { value = -9, type = IncomeSourceContainer.Percent };
        IncomeService.Add(IncomeType.Farm, blight);
        Assert.Equal(0, IncomeService.GetLastIncomeDisplay(BuildingService.GetBuildings(33003)[0].Unit));
        IncomeService.Remove(IncomeType.Farm, blight);
        battle.GoNight();
        Assert.Equal((false, true), (field.transContent.ActiveInHierarchy, house.transContent.ActiveInHierarchy));
        IncomeService.Add(IncomeType.House, new() { value = 3 });
        battle.Run(.2f);
        Assert.Equal((false, true, "+4"), (field.transContent.ActiveInHierarchy, house.transContent.ActiveInHierarchy, house.numberTxt.text));

        // no morning comes after the last night
        ModeService.SetWave(ModeService.GetMaxWave());
        EventGamePlayManager.Emit(EventName.GamePlay.IncomeChanged);
        battle.Run(.2f);
        Assert.False(house.transContent.ActiveInHierarchy);
        Assert.Equal("0", BuildingGain.Of(BuildingService.buildingDict.Values.First(static building => building.UnitId == 33001)).Single(static gain => gain.Picture == "silver").Text);

        static IncomeView Label(BuildingDataContainer building) => building.Unit.Object.GetBelow<IncomeView>()!;
    }
}
