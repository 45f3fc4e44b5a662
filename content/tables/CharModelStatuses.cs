namespace Game.Content;

/// <summary>How much more a character with a speciality repairs, by its level, in ten-thousandths.</summary>
internal static class CharModelStatuses
{
    public static readonly CharModelStatusContainer.Row[] Rows =
    [
        new(0, 7500, 7500, 7500),
        new(1, 10000, 10000, 10000),
        new(2, 12500, 12500, 12500),
        new(3, 15000, 15000, 15000),
        new(4, 20000, 20000, 20000),
    ];
}
