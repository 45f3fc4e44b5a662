/*
 * Checks path finding and steering on built navigation surfaces, from single paths to crowds of
 * physical bodies. The constructor registers the agent types, lays the ground and builds a surface
 * for the Drifter type. Tests then add boxes and call Build again, because a surface knows only
 * the obstacles present at its last build. SetDestination gives a path at once, while following it
 * takes frames, and the object is moved by the test or by its body, not by the agent.
 */
namespace EngineTests;

public sealed class NavigationTests : IDisposable
{
    private const int Drifter = 1, Giant = 2, Other = 3, GroundLayer = 12;

    private readonly NavigationSurface surface;

    public NavigationTests()
    {
        Runtime.Reset();
        Navigation.AgentTypes.AddRange([new(Drifter, "Drifter"), new(Giant, "Giant", 1, 2), new(Other, "Other")]);
        // One unit thick and centred at -0.5, so the ground's top lies at height 0, where the
        // agents are put.
        Box(new(0, -0.5f, 0), new(100, 1, 100)).Owner.Layer = GroundLayer;
        surface = Surface(Drifter);
    }

    public void Dispose() => Runtime.Reset();

    private static BoxCollider Box(Vector3 position, Vector3 size)
    {
        var box = new SceneObject("box").Add<BoxCollider>();
        box.Transform.Position = position;
        box.Size = size;
        return box;
    }

    /// <summary>
    /// The type has to be set before Build, which makes the surface for that type.
    /// </summary>
    private static NavigationSurface Surface(int type)
    {
        var made = new SceneObject("surface").Add<NavigationSurface>();
        made.AgentType = type;
        made.Build();
        return made;
    }

    private static NavigationAgent Agent(Vector3 position, int type = Drifter)
    {
        var agent = new SceneObject("agent").Add<NavigationAgent>();
        agent.Transform.Position = position;
        agent.AgentType = type;
        return agent;
    }

    private static float Length(NavigationAgent agent) =>
        agent.Corners.Zip(agent.Corners.Skip(1), Vector3.Distance).Sum();

    /// <summary>
    /// True if two neighbouring corners coincide, which a real path must not have; only an agent
    /// already at its end gets such a pair.
    /// </summary>
    private static bool HasEqualCorners(NavigationAgent agent) =>
        agent.Corners.Zip(agent.Corners.Skip(1), Vectors.Near).Any(near => near);

    [Fact]
    public void PathIsThereWhenTheCallReturnsAndGoesRoundWhatHasAppeared()
    {
        var agent = Agent(new(-4, 0, 0));
        // Without a goal, the destination is the agent's own place.
        Assert.Equal(agent.Transform.Position, agent.Destination);
        Assert.True(agent.SetDestination(new(4, 0, 0.1f)));
        Assert.Equal([new(-4, 0, 0), new(4, 0, 0.1f)], agent.Corners);

        var wall = Box(new(0, 0.5f, 0), new(1, 1, 6));
        // Build alone has to renew the agent's path; SetDestination isn't called again.
        surface.Build();
        Assert.InRange(agent.Corners.Count, 3, 4); // by itself
        // The wall reaches 0.5 in X and 3 in Z, and the path keeps 0.3 away from it, so it bends
        // at 0.8 and 3.3. That makes two slanted legs of 3.2 by 3.3 and a straight 1.6, about 10.8
        // in all.
        Assert.Equal(2 * MathF.Sqrt(3.2f * 3.2f + 3.3f * 3.3f) + 1.6f, Length(agent), 0.5f);
        Assert.False(HasEqualCorners(agent));

        // DestroyNow takes the wall away at once, so the build on the next line no longer finds
        // it.
        EngineObject.DestroyNow(wall.Owner);
        surface.Build();
        Assert.Equal(2, agent.Corners.Count);
    }

    [Fact]
    public void UnreachableGoalGivesAPathToTheNearestPlaceAndThereEqualCorners()
    {
        // Four boxes form a closed pen round (5, 0), with the goal inside and the agent outside.
        foreach (var (x, z, width, depth) in new[] { (5f, 2f, 4f, 0.5f), (5, -2, 4, 0.5f), (3, 0, 0.5f, 4.5f), (7, 0, 0.5f, 4.5f) })
            Box(new(x, 0.5f, z), new(width, 1, depth));
        surface.Build();
        var agent = Agent(new(-4, 0, 0));
        Assert.True(agent.SetDestination(new(4.5f, 0, 0)));
        // The destination stays the place asked for; only the last corner shows how far the path
        // gets. The pen's outer face is at X 2.75, so the path ends about 0.3 before it.
        Assert.Equal(new(4.5f, 0, 0), agent.Destination);
        var end = agent.Corners[^1];
        Assert.Equal(2.4f, end.X, 0.3f);
        Assert.False(HasEqualCorners(agent));

        agent.Transform.Position = end;
        Assert.True(agent.SetDestination(new(4.5f, 0, 0)));
        Assert.True(agent.HasPath);
        // Already at the nearest place, the agent still gets a path, made of its end twice, so
        // callers can rely on HasPath and on two corners.
        Assert.Equal([end, end], agent.Corners);
    }

    [Fact]
    public void OnlyItsOwnSurfaceAndWhatIsNearItCanBeWalked()
    {
        var agent = Agent(Vector3.Zero);
        Assert.True(agent.IsOnSurface);
        // The surface ends at X 10, though the ground goes on to 50. A goal at 30 is too far off
        // and refused, while one at 11 is moved to the edge.
        Assert.False(agent.SetDestination(new(30, 0, 0)));
        Assert.True(agent.SetDestination(new(11, 0, 0)));
        Assert.Equal(10, agent.Destination.X, 0.2f);

        agent.AgentType = -1;
        Assert.False(agent.IsOnSurface);
        Assert.False(agent.SetDestination(new(1, 0, 0)));
        Surface(-1); // no such kind: no surface, no harm
        Assert.False(agent.IsOnSurface);

        agent.AgentType = Drifter;
        // A warp to a place off the surface is refused and leaves the agent without a path.
        Assert.False(agent.Warp(new(40, 0, 0)));
        Assert.False(agent.HasPath);
        Assert.False(Agent(new(0, 0, 60)).IsOnSurface);
    }

    [Fact]
    public void WidePassageIsForAllAndNarrowOneForTheSlim()
    {
        // The boxes reach from 1 to 11 on either side, past the surface's edge at 10, so the gap
        // in the middle is the only way across.
        Box(new(0, 0.5f, 6), new(0.5f, 1, 10));
        Box(new(0, 0.5f, -6), new(0.5f, 1, 10)); // a gap of two units
        Surface(Giant);
        surface.Build();
        foreach (var (type, isThrough) in new[] { (Drifter, true), (Giant, false) })
        {
            var agent = Agent(new(-3, 0, 0), type);
            // A goal beyond a closed gap is still accepted, so the side on which the last corner
            // lies tells whether the agent gets through.
            Assert.True(agent.SetDestination(new(3, 0, 0)));
            Assert.Equal(isThrough, agent.Corners[^1].X > 0);
        }
    }

    [Fact]
    public void ModifierCountsForTheKindsItNamesFromTheNextBuildOn()
    {
        // Thirty units long, the fence crosses the whole surface, so there is no way round it and
        // a path gets across only if the fence doesn't count.
        var fence = Box(new(0, 0.5f, 0), new(0.5f, 1, 30));
        var modifier = fence.Add<NavigationModifier>();
        var agent = Agent(new(-3, 0, 0));
        // Builds first, because a changed modifier or trigger flag takes effect only then.
        void Expect(bool isThrough)
        {
            surface.Build();
            agent.SetDestination(new(3, 0, 0));
            Assert.Equal(isThrough, agent.Corners[^1].X > 0);
        }
        Expect(false);
        modifier.AgentTypes.Add(Other);
        Expect(false);
        // A modifier acts only on the types in its list. Naming Other left the Drifter blocked;
        // naming the Drifter, with Blocks unset, lifts the fence for it.
        modifier.AgentTypes.Add(Drifter);
        Expect(true);
        modifier.AgentTypes.Clear();
        Expect(false);
        fence.IsTrigger = true;
        Expect(true);
        // The fence is still a trigger, which by itself doesn't block. Blocks makes it an obstacle
        // all the same, for the types named.
        modifier.Blocks = true;
        modifier.AgentTypes.Add(Drifter);
        Expect(false);
    }

    /// <summary>Moves as its agent wants it to.</summary>
    private sealed class Walker : Component
    {
        /// <summary>
        /// The agent only proposes a velocity; handing it to the body in the physics step lets
        /// collisions have the last word.
        /// </summary>
        protected override void OnPhysicsStep() => Get<RigidBody>()!.Velocity = Get<NavigationAgent>()!.Velocity;
    }

    private static NavigationAgent Bot(Vector3 position)
    {
        var agent = Agent(position);
        agent.Owner.Layer = 10;
        var capsule = agent.Add<CapsuleCollider>();
        capsule.Radius = 0.3f;
        capsule.Height = 1;
        // The capsule reaches from -0.02 to 0.98 and so dips into the ground. Tests with bots
        // therefore switch off collisions between layer 10 and the ground's layer first.
        capsule.Center = new(0, 0.48f, 0);
        capsule.Material = new PhysicsMaterial();
        var body = agent.Add<RigidBody>();
        (body.UseGravity, body.Freeze) = (false, Freeze.PositionY | Freeze.Rotation);
        agent.Add<Walker>();
        return agent;
    }

    [Fact]
    public void BotsWithRealBodiesArriveWhereverTheyCan()
    {
        Physics.LayerMatrix[10, GroundLayer] = false;
        // A fixed seed gives the same sequence of places and sizes on each run, so a failure can
        // be repeated.
        var random = new Random(3);
        Vector3 Somewhere() => new(random.NextSingle() * 18 - 9, 0, random.NextSingle() * 18 - 9);
        var bots = Enumerable.Range(0, 4).Select(i => Bot(new(i * 4 - 6, 0, i % 2 * 8 - 4))).ToArray();
        for (int i = 0; i < 30; i++)
        {
            var place = Somewhere();
            // Keeps boxes at least 2 units from the bots' starting places, so that none starts
            // inside one. A skipped place isn't replaced, so there may be fewer than 30.
            if (bots.Any(bot => Vector3.Distance(bot.Transform.Position, place) < 2)) continue;
            Box(place with { Y = 0.5f }, new(0.5f + random.NextSingle() * 2, 1, 0.5f + random.NextSingle() * 2))
                .Transform.Euler = new(0, random.NextSingle() * 90, 0);
        }
        surface.Build();
        for (int trip = 0; trip < 10; trip++)
        {
            foreach (var bot in bots)
            {
                bot.AutoBraking = trip % 2 == 0;
                bot.SetDestination(Somewhere());
            }
            // The last corner and not the goal counts, since a random goal may lie in a box. A bot
            // without a path counts as arrived where it stands.
            var ends = bots.Select(bot => bot.HasPath ? bot.Corners[^1] : bot.Transform.Position).ToArray();
            for (int step = 0; bots.Any(bot => bot.HasPath); step++)
            {
                Assert.True(step < 600);
                // Rebuilding in the middle of a trip renews the paths, which must neither stop a
                // bot nor lead it elsewhere.
                if (step % 50 == 0) surface.Build();
                // Noted before the frame, so a bot that loses its path during it is checked right
                // then. Having no path any more must mean having arrived, within 0.3.
                var travelling = bots.Select(bot => bot.HasPath).ToArray();
                Runtime.Frame(Time.FixedDelta);
                for (int i = 0; i < bots.Length; i++)
                    if (travelling[i] && !bots[i].HasPath) Assert.InRange(Vector3.Distance(ends[i], bots[i].Transform.Position), 0, 0.3f);
            }
        }
    }

    [Fact]
    public void AgentsWhoMeetHeadOnPassEachOther()
    {
        Physics.LayerMatrix[10, GroundLayer] = false;
        // Both walk the same line in opposite directions, so neither arrives unless they make way
        // for each other.
        var (first, second) = (Bot(new(-4, 0, 0)), Bot(new(4, 0, 0)));
        first.SetDestination(new(4, 0, 0));
        second.SetDestination(new(-4, 0, 0));
        for (int step = 0; step < 250; step++) Runtime.Frame(Time.FixedDelta);
        Assert.False(first.HasPath);
        Assert.False(second.HasPath);
        Assert.Equal(4, first.Transform.Position.X, 0.2f);
        Assert.Equal(-4, second.Transform.Position.X, 0.2f);
    }

    [Fact]
    public void NextPositionLeadsAnObjectThatStepsByItself()
    {
        Box(new(0, 0.5f, 0), new(1, 1, 4));
        surface.Build();
        var agent = Agent(new(-3, 0, 0));
        agent.SetDestination(new(3, 0, 0));
        agent.IsStopped = true;
        Runtime.Frame(Time.FixedDelta);
        // A stopped agent names its own position as the next one, so an object that follows it
        // stays put.
        Assert.Equal(agent.Transform.Position, agent.NextPosition);
        agent.IsStopped = false;
        float way = 0;
        for (int step = 0; step < 500 && agent.HasPath; step++)
        {
            Runtime.Frame(Time.FixedDelta);
            var ahead = agent.NextPosition - agent.Transform.Position;
            // Steps are at most 0.05 long and never go past the next position.
            float length = Math.Min(ahead.Length(), 0.05f);
            way += length;
            agent.Transform.Position += Vectors.Normalize(ahead) * length;
        }
        Assert.Equal(3, agent.Transform.Position.X, 0.15f);
        // Round the wall, with 0.3 of clearance, the shortest way is two legs of about 3.2 and a
        // straight 1.6, nearly 8. The straight line through the wall would be 6, so less than 7
        // means a cut corner and more than 8.6 a detour.
        Assert.InRange(way, 7, 8.6f);
    }

    [Fact]
    public void WhoChasesSomebodyAtAWallComesAsNearAsAnywhere()
    {
        Box(new(0, 0.5f, 0), new(1, 1, 4));
        surface.Build();
        // The wall's face is at X 0.5 and the walkable ground begins about 0.3 further out. The
        // prey stands from just beside that edge to well clear of it, and the agent has to halt at
        // the same distance in each case.
        foreach (float aside in new[] { 0.85f, 0.9f, 0.95f, 1, 1.05f, 1.1f, 1.5f })
        {
            var agent = Agent(new(4, 0, 0.3f));
            agent.StoppingDistance = 1;
            var prey = new Vector3(aside, 0, 0.3f);
            agent.SetDestination(prey);
            for (int step = 0; step < 500 && agent.HasPath; step++)
            {
                Runtime.Frame(Time.FixedDelta);
                agent.Transform.Position += agent.Velocity * Time.FixedDelta;
            }
            Assert.InRange(Vector3.Distance(agent.Transform.Position, prey), 0.8f, 1);
        }
    }

    [Fact]
    public void WhoTouchesAWallGoesOnWithoutATurnBack()
    {
        Box(new(0, 0.5f, 0), new(10, 1, 1.1f));
        surface.Build();
        var agent = Agent(new(0.1f, 0, 0.87f)); // no agent may stand in the middle of this cell
        agent.SetDestination(new(0.1f, 0, 5));
        // Two corners mean a straight way out. A first step back to the middle of a cell would add
        // a third.
        Assert.Equal(2, agent.Corners.Count);
    }

    [Fact]
    public void AgentsStandOnSlopesAndDontClimbCliffs()
    {
        var slope = Box(new(5, 0, 0), new(10, 0.2f, 4));
        slope.Owner.Layer = GroundLayer;
        // The tilt lifts the slab towards +X, with its low end under the ground. That gives a ramp
        // from the left and a side about 1.7 high at X 9.
        slope.Transform.Euler = new(0, 0, 20);
        slope.Transform.Position = new(5, 0.2f, 0);
        surface.Build();
        var agent = Agent(new(2, 0, 0));
        agent.SetDestination(new(8, 0, 0));
        Assert.InRange(Length(agent), 5, 9);
        Runtime.Frame(Time.FixedDelta);
        Assert.True(Physics.RayCast(new(2, 5, 0), -Vector3.UnitY, out var ground));
        // The goal is never walked to here; one frame is enough to set the agent's height to that
        // of the ground the ray hits.
        Assert.Equal(ground.Point.Y, agent.Transform.Position.Y, 2);

        agent = Agent(new(9, 0, 4));
        Assert.True(agent.SetDestination(new(9, 0, 0))); // from the side it is a wall
        // The goal is only 4 units away in a straight line, but the way leads round to the foot of
        // the slope and up again.
        Assert.True(Length(agent) > 7);
    }
}
