/*
 * Fills the player part of the match settings with colours, materials, footprints and buff
 * effects, and builds the aiming marks for the bow. MatchSettings calls Fill once while it builds,
 * and takes the ghost material directly. The see-through materials are static fields, so they are
 * made from WorldMaterials.Figure when this class is first used.
 */
using static Game.BuffParamType;
using EffectSetting = Game.InGameSettingsManager.PlayerObject.EffectSetting;

namespace Game.Content;

/// <summary>The look of players in a match: colours, footprints and buffs, and how hidden players and ghosts appear.</summary>
internal static class PlayerLook
{
    /// <summary>The ghost as which a dead player goes on.</summary>
    public static readonly Material Ghost = new(WorldShaders.Ghost()) { Name = "ghost", Color = Color.Hex("#BFE9EE").WithAlpha(0.5f) };

    /// <summary>A hidden player as others see him, and as he sees himself.</summary>
    private static readonly Material hidden = SeeThrough("hidden", 0.07f), hiddenSelf = SeeThrough("hidden_self", 0.35f);

    public static void Fill(InGameSettingsManager.PlayerObject player)
    {
        player.physicMaterial = new PhysicsMaterial { Name = "player" }; // slides along whatever is in the way
        player.playerColors = [Palette.Get("p1"), Palette.Get("p2"), Palette.Get("p3"), Palette.Get("p4"), Palette.Get("p5")];
        (player.footprintsEffectPrefab, player.footprintsSmokeEffectPrefab) = (WorldParticles.FootPrints(), WorldParticles.RunPuffs());
        (player.otherStealthMaterial, player.selfStealthMaterial, player.veil) = (hidden, hiddenSelf, WorldMaterials.Veil);

        player.bowAimPrefab = BowAim();

        // Effects of capsules have colours of their own.
        Array.Fill(player.capsuleFxColors, Color.White);
        player.kiraModelFxSetting = new EffectSetting { name = BuffEffects.Glitter, color = Palette.Get("fire") };
        // The index is the BuffParamType value itself, so StatusAnger must stay the highest value
        // that has an effect here. A case above it would never be reached by the loop.
        player.buffFxSettings = new EffectSetting[(int)StatusAnger + 1];
        for (int i = 0; i < player.buffFxSettings.Length; i++)
        {
            // Values without a case still get an entry, with an empty name and white, so no slot
            // stays null.
            var (name, color) = (BuffParamType)i switch
            {
                MaxHp => (BuffEffects.Strength, "p5"),
                Atk => (BuffEffects.Strength, "p1"),
                RateMoveSpeed => (BuffEffects.Strength, "p3"),
                RateRepair => (BuffEffects.Strength, "p2"),
                StatusInvincibleDamage => (BuffEffects.Shield, "p3"),
                StatusStun => (BuffEffects.Stun, "fire"),
                StatusPoison => (BuffEffects.Poison, "p4"),
                StatusAnger => (BuffEffects.Anger, "ember"),
                _ => ("", "white"),
            };
            player.buffFxSettings[i] = new EffectSetting { name = name, color = Palette.Get(color) };
        }
    }

    /// <summary>Arrowheads on the ground, from the player's ring on, where the arrow will fly.</summary>
    private static SceneObject BowAim()
    {
        const int heads = 7;
        // Heads start at z = 0.75 and follow every 0.55, so the seventh starts at 0.75 + 6 * 0.55
        // = 4.05 and its tip lies at 4.25.
        const float first = 0.75f, step = 0.55f, length = 0.2f, width = 0.22f, depth = 0.2f;
        var way = new Model();
        for (int i = 0; i < heads; i++)
            foreach (int side in (int[])[-1, 1])
            {
                float z = first + i * step;
                // Fades with distance: the first head is opaque, the last has 1 - 0.8 * 6 / 7,
                // about 0.31. The float factor comes first, which avoids integer division.
                var color = Color.White.WithAlpha(1 - 0.8f * i / heads);
                // Despite its name, down points back along the ground towards the player and gives
                // each stroke its thickness.
                Vector3 tip = new(0, 0, z + length), end = new(side * width, 0, z), down = new(0, 0, -depth);
                // Two triangles make one half of the arrowhead. Mirroring a half reverses its
                // winding, so the left one lists its corners in the other order; otherwise the
                // halves would face opposite ways.
                foreach (var place in (Vector3[])(side > 0 ? [tip, end, end + down, tip, end + down, tip + down] : [tip, end + down, end, tip, tip + down, end + down]))
                    way.Corners.Add(new Model.Corner(place, Vector3.UnitY, color, Thin: false, Bone: 0));
            }
        var aim = new SceneObject("bow_aim");
        var marks = PropTemplate.AddChild(aim, "marks").Add<MeshRenderer>();
        marks.Mesh = WorldMeshes.From(way, "aim");
        marks.SharedMaterial = new Material(WorldMaterials.Disc) { Name = "aim", Color = Color.White };
        marks.CastsShadow = false;
        // Lifts the marks just off the ground so that the two surfaces don't flicker through each
        // other. The offset sits on the child, which leaves the root free to be placed.
        marks.Transform.LocalPosition = new Vector3(0, 0.03f, 0);
        return aim;
    }

    /// <summary>
    /// One queue before the other transparent things, so the figure is drawn ahead of them.
    /// </summary>
    private static Material SeeThrough(string name, float alpha) =>
        new(WorldMaterials.Figure) { Name = name, Color = Color.White.WithAlpha(alpha), RenderQueue = RenderQueue.Transparent - 1 };
}
