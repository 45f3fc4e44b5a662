namespace Game;

/// <summary>A gimmick that yields something every so many seconds.</summary>
public interface IFacilityGimmick
{
    float itemRepopInterval { get; }
}
