namespace Game;

/// <summary>Keys of the table of gimmicks. 10000000: things to break, open and fall into, 20000000: things from capsules.</summary>
public static class GimmickIds
{
    public const int Palm = 10000001, Tree = 10000002, Rock = 10000003, Wreck = 10000004, Mine = 10000005, Smoke = 10000006;
    public const int Snare = 10000007, Crate = 10000008, CrateForTwo = 10000009, Shelter = 10000010;
    public const int Campfire = 10000011, Distiller = 10000012, Raft = 10000013, Driftwood = 10000014, BigRock = 10000015;
    public const int FalseTreasure = 20000001, Barricade = 20000002, PowderKeg = 20000003;
}
