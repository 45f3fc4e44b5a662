/*
 * Times the rebuilding of navigation surfaces together with path requests on them. BuildIsland
 * lays the ground and 299 random boxes, then places five groups of surface, agent and mover, where
 * one index ties a group together across the three arrays. BuildAndFind shifts each mover,
 * rebuilds its surface and gives its agent eight destinations. The random numbers start from a
 * fixed seed.
 */
using BenchmarkDotNet.Attributes;

namespace Benchmarks;

/// <summary>Five surfaces of 20 by 20 units on an island with 300 colliders: each rebuilt around a moving obstacle, with 40 paths.</summary>
public class NavigationFrame
{
    private readonly NavigationSurface[] surfaces = new NavigationSurface[5];
    private readonly NavigationAgent[] agents = new NavigationAgent[5];
    private readonly BoxCollider[] movers = new BoxCollider[5];
    private readonly Random random = new(1);

    [GlobalSetup]
    public void BuildIsland()
    {
        Runtime.Reset();
        var ground = Add<BoxCollider>(new(0, -0.5f, 0));
        (ground.Size, ground.Owner.Layer) = (new(100, 1, 100), 12);
        for (int i = 1; i < 300; i++) Add<BoxCollider>(Somewhere(Vector3.Zero, 45)).Size = new(1 + i % 3, 2, 1 + i % 4);
        for (int i = 0; i < 5; i++)
        {
            // The middles stand 18 apart in x, from -36 to 36, and alternate between z = -10 and z
            // = 10.
            var middle = new Vector3(i * 18 - 36, 0, i % 2 * 20 - 10);
            Navigation.AgentTypes.Add(new AgentType(i, $"Bot {i}"));
            surfaces[i] = Add<NavigationSurface>(middle);
            agents[i] = Add<NavigationAgent>(middle);
            surfaces[i].AgentType = agents[i].AgentType = i;
            movers[i] = Add<BoxCollider>(middle);
        }
        for (int i = 0; i < 100; i++) BuildAndFind();
    }

    [Benchmark]
    public void BuildAndFind()
    {
        for (int i = 0; i < 5; i++)
        {
            var middle = surfaces[i].Transform.Position;
            // The mover has to be placed before Build, so that the surface is built around where
            // it now stands.
            movers[i].Transform.Position = Somewhere(middle, 9);
            surfaces[i].Build();
            for (int path = 0; path < 8; path++) agents[i].SetDestination(Somewhere(middle, 9));
        }
    }

    private Vector3 Somewhere(Vector3 middle, float reach) =>
        middle + new Vector3((random.NextSingle() * 2 - 1) * reach, 0.5f, (random.NextSingle() * 2 - 1) * reach);

    private static T Add<T>(Vector3 position) where T : Component, new()
    {
        var made = new SceneObject();
        made.Transform.Position = position;
        return made.Add<T>();
    }
}
