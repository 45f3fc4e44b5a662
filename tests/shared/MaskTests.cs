/*
 * Pins the numbers of the mask enums: a member's bit stands at its own number, and AllFlag joins
 * the bits while numbers without a member stay empty.
 */
namespace SharedTests;

public class MaskTests
{
    [Fact]
    public void AMaskHasTheBitOfEachMemberAndNoneForCounts()
    {
        Assert.Equal((32, 4079), ((int)UserTutorialTypeMask.AvatarJobTips, (int)UserTutorialTypeMask.AllFlag));
        Assert.Equal((2, 65534), ((int)RenovationMissionTypeMask.FreeMaterialCollection, (int)RenovationMissionTypeMask.AllFlag));
        // Heal is bit 22. AllFlag has bits 0 to 24 without 17, 18 and 19: 33554431 - 917504 =
        // 32636927.
        Assert.Equal((4194304, 32636927), ((int)PlayerStateMask.Heal, (int)PlayerStateMask.AllFlag));
        Assert.Equal((8, 251), ((int)PlayerActionStateMask.Attack, (int)PlayerActionStateMask.AllFlag));
        Assert.Equal([15, 255, 1, 3, 63, 63, 3], new[]
        {
            (int)DamageAttrMask.AllFlag, (int)DamageCauseTypeMask.AllFlag, (int)HealCauseTypeMask.AllFlag, (int)MoveCauseTypeMask.AllFlag,
            (int)IngameResultSaveMask.AllFlag, (int)RenovationMissionStateMask.AllFlag, (int)UserUnlockStateMask.AllFlag,
        });
    }
}
