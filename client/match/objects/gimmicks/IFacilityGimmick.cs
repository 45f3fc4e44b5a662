namespace Game;

/// <summary>A gimmick that yields something at regular intervals.</summary>
public interface IFacilityGimmick
{
    float itemRepopInterval { get; }
}
