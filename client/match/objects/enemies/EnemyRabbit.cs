namespace Game;

/// <summary>A rabbit. It remembers whom it sees, to run away from them.</summary>
public class EnemyRabbit : EnemyModelBase
{
    /// <summary>The list of its notice area, as it is at any time.</summary>
    public List<CharacterObject> targetCharacters { get; private set; }

    public override bool useNavMeshSurface => true;

    public override void NoticeAreaCharacter(List<CharacterObject> characters)
    {
        base.NoticeAreaCharacter(characters);
        targetCharacters = characters;
    }

    protected override void CreateBehaviorAction() => behaviorAction = new BehaviorActionRabbit(this);
}
