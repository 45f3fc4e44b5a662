namespace Game;

/// <summary>Keys of the table of facilities.</summary>
public static class FacilityIds
{
    public const int Bonfire = 1, Distiller = 2, Raft = 3, Stores = 4, Camp = 5, Landing = 6;
}
