namespace Game;

/// <summary>Keys of the table of characters. From 101 on: helpers.</summary>
public static class CharModelIds
{
    public const int Perry = 1, Nell = 2, Tobb = 3, Rusk = 4, Fenn = 5, Pim = 6, Juno = 7, Marl = 8, Brandt = 9, Wick = 10;
    public const int Saffi = 11, Grint = 12, Orla = 13;
    public const int Barnaby = 101, Vane = 102, Heron = 103;
}
