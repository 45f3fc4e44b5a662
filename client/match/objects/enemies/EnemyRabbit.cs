namespace Game;

/// <summary>A rabbit. It remembers whom it sees, to run away from them.</summary>
public class EnemyRabbit : EnemyModelBase
{
    public List<CharacterObject> targetCharacters { get; private set; }

    public override bool useNavMeshSurface => true;

    public override void NoticeAreaCharacter(List<CharacterObject> characters) { }

    protected override void CreateBehaviorAction() => behaviorAction = new BehaviorActionRabbit(this);
}
