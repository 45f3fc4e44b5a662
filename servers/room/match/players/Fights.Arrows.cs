using System.Numerics;

namespace Servers.Matches;

// The server lets arrows fly, and knows where each of them can be.
internal sealed partial class Fights
{
    private const float ArrowLife = 1;

    private readonly List<Arrow> arrows = [];

    public void Tick()
    {
        for (int i = arrows.Count - 1; i >= 0; i--)
            if (match.Now - arrows[i].Start > ArrowLife + LongAgo) arrows.RemoveAt(i);
    }

    /// <summary>The arrow of a person flies to what he means: with keys he can look in eight directions only. Bots aim better.</summary>
    private void Shoot(MatchPlayer shooter, Vector3 from, float yaw, float speed)
    {
        var bow = shooter.Position + Vector3.UnitY;
        var start = Vector3.Distance(from, bow) <= FarOff ? from : bow;
        float range = speed * ArrowLife;
        var target = shooter.IsBot ? default : FindTarget(shooter, yaw, range, isArrow: true);
        yaw += target.Turn;
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(yaw));
        var arrow = new Arrow(match.NewId(), shooter, shooter.Weapon, match.Now, new(start.X, start.Z), new(sin, cos), range, target.IsThing);
        arrows.Add(arrow);

        var notice = FieldMsgPackGen.GenerateBulletNotice.Get();
        notice.info.uniqid = arrow.Id;
        notice.info.userid = shooter.Id;
        notice.info.itemid = shooter.Weapon;
        notice.info.transform.pos = start;
        notice.info.transform.rotation = yaw;
        match.Clients.SendToAll(PacketOwner.Field, notice);
    }

    private Arrow? FindArrow(int id)
    {
        foreach (var arrow in arrows)
            if (arrow.Id == id) return arrow;
        return null;
    }

    private sealed record Arrow(int Id, MatchPlayer Shooter, int Weapon, double Start, Vector2 From, Vector2 Way, float Range, bool IsForThing)
    {
        /// <summary>True when the arrow has hit something.</summary>
        public bool IsSpent;

        public bool Reaches(Vector3 target, float tolerance)
        {
            var there = new Vector2(target.X, target.Z) - From;
            float ahead = Vector2.Dot(there, Way), aside = (there - Way * ahead).Length();
            return ahead > -tolerance && ahead <= Range + tolerance && aside <= tolerance;
        }
    }
}
