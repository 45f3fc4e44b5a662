namespace Game;

/// <summary>A slot for one kind of capsule.</summary>
public class CapsuleSlot
{
    public int id;
    public int num;

    public bool empty => id <= 0 || num <= 0;

    public void Update(int id, int num)
    {
        this.id = id;
        this.num = num;
    }
}
