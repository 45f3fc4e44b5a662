namespace Game;

/// <summary>Passes on whom an enemy's view volume meets.</summary>
public class ViewColliderNoticeAreaIn : Component
{
    private NoticeAreaIn _base;

    public void Init(NoticeAreaIn area) => _base = area;

    protected override void OnAreaEnter(Collider other) => _base.Enter(other);
    protected override void OnAreaExit(Collider other) => _base.Exit(other);
}
