/*
 * Swings the chain in world space: Setup stores each bone's rest rotation, direction and length as
 * seen from the root, and UpdateNodes measures every pass against them, so Setup must run first,
 * with the bones at rest. A pass pulls each bone, stretches it to its length, lets PushSides or
 * PushRound move it out of obstacles, and then writes its transform. Speed is not stored as such;
 * it is the difference between pos and prev.
 */
namespace Quoll;

// How the bones move
public partial class SwingerRoot
{
    private void Setup()
    {
        var turn = Quaternion.Conjugate(root.Rotation);
        var anchor = root.ToWorld(rootOffset);
        for (int i = 0; i < datas.count; i++)
        {
            ref var node = ref datas.datas[i];
            // The anchor stays put for a removed bone, so the next one is measured from the same
            // point that UpdateNodes will hang it on.
            if (node.transform == null) continue;
            var place = node.transform.Position;
            (node.initLocalPos, node.initLocalRot) = (node.transform.LocalPosition, node.transform.LocalRotation);
            node.rot = turn * node.transform.Rotation;
            node.dir = Vectors.Normalize(Vector3.Transform(place - anchor, turn));
            node.len = Vector3.Distance(place, anchor);
            node.prev = node.pos = anchor = place;
        }
        // Only a direct child of the root can swing it.
        enableRootSwing = rootSwing && datas.count > 0 && datas.datas[0].transform != null && datas.datas[0].transform.Parent == root;
        initRootLocalRot = root.LocalRotation;
        scaledRadius = radius * root.WorldScale.Z;
        enablePlaneCollider = planeNormal != Vector3.Zero && colliders.Length > 0;
        normalizedPlaneNormal = Vectors.Normalize(planeNormal);
    }

    /// <summary>One pass from the root outward.</summary>
    private void UpdateNodes(float dt)
    {
        if (!isStarted || datas.count == 0) return;
        // Undoes the swing of the last pass, which would otherwise become part of the rest
        // directions and build up.
        if (enableRootSwing) root.LocalRotation = initRootLocalRot;
        var rootTurn = root.Rotation;
        var anchor = root.ToWorld(rootOffset);
        var pull = force;
        if (enableGravity) pull += gravityForce;
        if (enableWind) pull += SwingerWind.windForce;
        for (int i = 0; i < datas.count; i++)
        {
            ref var node = ref datas.datas[i];
            // When a bone was removed, the next one hangs on its anchor.
            if (node.transform == null) continue;
            var rest = Vector3.Transform(node.dir, rootTurn);
            var place = node.pos + (pull + rest * stiffness) * dt;
            // The step just added counts as speed too: with drag 0.2, a last move of 1 and a step
            // of 0.1 carry the bone 0.1 + 1.1 * 0.8 = 0.98 onward.
            place += (place - node.prev) * (1 - drag);
            var bone = Stretch(place - anchor, node.len);
            place = anchor + bone;

            var turn = rootTurn * node.rot;
            // The choice depends on planeNormal and the sphere colliders; planeCollider is read
            // only by PushRound.
            if (enablePlaneCollider) PushSides(ref node, anchor, rest, Vector3.Transform(normalizedPlaneNormal, turn), ref place, ref bone);
            else PushRound(anchor, node.len, ref place, ref bone);
            (node.prev, node.pos) = (node.pos, place);

            var swing = Rotation3.FromTo(rest, bone);
            if (!adjustNodeRotation || i == 0)
            {
                // The root turns before the bone is placed, because turning it moves its child.
                // rootTurn keeps the rest value for the bones that follow.
                if (i == 0 && enableRootSwing) root.Rotation = swing * rootTurn;
                node.transform.Position = place;
                node.transform.Rotation = swing * turn;
            }
            else
            {
                ref var before = ref datas.datas[i - 1];
                // The bone before can be aimed only now that this one's place is known, and before
                // this one is positioned, since turning a parent would carry it away.
                if (before.transform != null) before.transform.Rotation = Rotation3.FromTo(rest, place - before.pos) * (rootTurn * before.rot);
                node.transform.Position = place;
                // The last bone has no next one to aim it.
                if (i == datas.count - 1) node.transform.Rotation = swing * turn;
            }
            anchor = place;
        }
    }

    /// <summary>Keeps a flat bone on its side of the spheres. A pushed bone loses its speed.</summary>
    private void PushSides(ref Data node, Vector3 anchor, Vector3 rest, Vector3 restNormal, ref Vector3 place, ref Vector3 bone)
    {
        bool isStale = true;
        Vector3 normal = default;
        foreach (var collider in colliders)
        {
            if (collider == null) continue;
            collider.UpdateParams();
            foreach (var spheres in collider.datas)
            {
                for (int i = 0; i < spheres.worldPosList.count; i++)
                {
                    var center = spheres.worldPosList.datas[i];
                    // The side turns with the bone, so it is computed again after each push.
                    if (isStale) normal = Vector3.Transform(restNormal, Rotation3.FromTo(rest, bone));
                    isStale = false;
                    float distance = Vector3.Dot(center - place, normal);
                    if (distance >= spheres.scaledRaduis) continue;
                    float depth = spheres.scaledRaduis - distance;
                    // Behind the anchor the bone works like a lever: the tip must go toward the
                    // normal for that end to move away from the sphere.
                    if (Vector3.Dot(center - anchor, bone) < 0) depth = -depth;
                    bone = Stretch(place - normal * depth - anchor, node.len);
                    // Setting pos as well makes prev equal to pos after the caller's shift, which
                    // removes the speed.
                    node.pos = place = anchor + bone;
                    isStale = true;
                }
            }
        }
    }

    /// <summary>Keeps a round bone out of the plane and the spheres.</summary>
    private void PushRound(Vector3 anchor, float length, ref Vector3 place, ref Vector3 bone)
    {
        if (planeCollider != null)
        {
            var (position, normal) = planeCollider.GetParam();
            float distance = Vector3.Dot(place - position, normal);
            // At distance 0.1 and radius 0.5 the bone is lifted by 0.4, then stretched back to its
            // length.
            if (distance <= scaledRadius) Move(place + normal * (scaledRadius - distance), ref place, ref bone);
        }
        foreach (var collider in colliders)
        {
            if (collider == null) continue;
            collider.UpdateParams();
            foreach (var spheres in collider.datas)
            {
                float reach = scaledRadius + spheres.scaledRaduis;
                for (int i = 0; i < spheres.worldPosList.count; i++)
                {
                    var center = spheres.worldPosList.datas[i];
                    // Unlike PushSides this leaves node.pos alone, so the push counts as speed in
                    // the next update.
                    if (Vector3.DistanceSquared(place, center) <= reach * reach) Move(center + Stretch(place - center, reach), ref place, ref bone);
                }
            }
        }

        void Move(Vector3 to, ref Vector3 place, ref Vector3 bone)
        {
            bone = Stretch(to - anchor, length);
            place = anchor + bone;
        }
    }

    private static Vector3 Stretch(Vector3 way, float length) => Math.Normalize(way) * length;
}
