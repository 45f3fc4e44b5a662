/*
 * Puts the world's shaders together from pieces of GLSL text. Each method returns a new Shader, so
 * callers keep the result and share it, as WorldMaterials does. Solid, Ghost, Veil and Highlight
 * use one vertex text, so a veil's depth matches the thing drawn over it, and a change there moves
 * them all alike. Lit colours are squared, shaded, faded into the air and only then passed to
 * finish, which takes the root; a step put after it would work on the wrong scale. The render
 * queues settle what is already on the screen when a see-through shader blends over it.
 */
namespace Game.Content;

/// <summary>The shaders of the world: everything solid, the sea, and the sky that far things fade into.</summary>
public static class WorldShaders
{
    /// <summary>Air, haze and shadow. Colours are squared before lighting.</summary>
    private const string Light = """
        // Colour of the air in a direction: the sky itself, and what far things fade into.
        vec3 air(vec3 direction) {
            float s = max(dot(direction, sun), 0.), s2 = s * s, s6 = s2 * s2 * s2, s8 = s6 * s2, s16 = s8 * s8;
            return mix(horizon, zenith, 1. - exp(-max(direction.y, 0.) * haze.w)) + halo * (.45 * s6 + .55 * s16 * s16 * s8);
        }

        vec3 fade(vec3 color, vec3 way, float share) {
            float f = clamp((length(way) - haze.x) / (haze.y - haze.x), 0., 1.);
            return mix(color, air(normalize(way)), f * (2. - f) * haze.z * share);
        }

        // Nine taps: a soft edge two texels wide, and no shadow outside the map. One is enough where the ground moves.
        float sunlit(vec3 place) {
            vec3 q = (shadowMat * vec4(place, 1.)).xyz * .5 + .5;
            vec2 border = smoothstep(.42, .5, abs(q.xy - .5));
            if (max(border.x, border.y) >= 1. || q.z > 1.) return 1.;
        #ifdef HARD_SHADOWS
            return mix(step(q.z, textureLod(shadowMap, q.xy, 0.).r), 1., max(border.x, border.y));
        #else
            float size = float(textureSize(shadowMap, 0).x), sum = 0.;
            vec2 t = q.xy * size, f = fract(t);
            for (int y = -1; y < 2; y++)
                for (int x = -1; x < 2; x++)
                    sum += (x < 0 ? 1. - f.x : x > 0 ? f.x : 1.) * (y < 0 ? 1. - f.y : y > 0 ? f.y : 1.)
                        * step(q.z, textureLod(shadowMap, (floor(t) + .5 + vec2(x, y)) / size, 0.).r);
            return mix(sum * .25, 1., max(border.x, border.y));
        #endif
        }

        """;

    /// <summary>
    /// For fragment shaders that need light and the last step together. Smoke takes the halves
    /// apart, since finish reads gl_FragCoord, which a vertex shader doesn't have, while sunlit
    /// uses textureLod and works in both. A HARD_SHADOWS define must stand before this text, or its
    /// #ifdef has already chosen the nine taps. Their weights add up to 2 along each axis, so 4 in
    /// all, which the factor .25 brings back to 1. In finish, a corner of the screen has dot(p, p)
    /// = .5 and keeps 86% of its light before the root; values above .6 are pressed together, and
    /// white is reached at about 1.05.
    /// </summary>
    private const string Air = Light + Finish;

    /// <summary>The last step to the screen, which takes the root.</summary>
    private const string Finish = """
        // Corners are a little darker, but not those of portraits.
        vec3 finish(vec3 color) {
        #ifndef CAPTURE_SCENE
            vec2 p = gl_FragCoord.xy / view - .5;
            color *= 1. - .28 * dot(p, p);
        #endif
            return sqrt(clamp(color / (1. + .12 * max(color - .6, 0.)), 0., 1.));
        }

        """;

    /// <summary>
    /// Trees fade more above the heads of players than at their foot; other things round the line of sight, up to the player. Whatever
    /// stands beside him keeps its foot, or he would run against something that he can't see.
    /// </summary>
    private const string Opacity = """
        uniform vec4 _Opacity = vec4(1);    // at the foot, above the heads, round the line of sight
        uniform vec4 _Watched = vec4(0);    // the middle of the player
        float opacity(vec3 place) {
            if (_Opacity.xyz == vec3(1)) return 1.;
            vec3 fromPlayer = place - _Watched.xyz, toPlayer = normalize(_Watched.xyz - eye);
            float aside = length(cross(place - eye, toPlayer)), behind = dot(fromPlayer, toPlayer);
            float window = mix(_Opacity.z, 1., max(smoothstep(.8, 1.6, aside), smoothstep(0., .4, behind)));
            float foot = (1. - smoothstep(1.8, 2.6, length(fromPlayer.xz))) * (1. - smoothstep(-.3, -.1, fromPlayer.y));
            return max(mix(_Opacity.x, _Opacity.y, smoothstep(.9, 1.5, place.y)) * window, foot);
        }

        """;

    /// <summary>Places a corner of a low-poly thing and lets it sway in the wind.</summary>
    private const string SolidVertex = """
        out vec4 tint;
        out vec3 place, side;
        out vec2 kind;
        uniform vec4 _Wind = vec4(0);   // how far a storm bends what sways
        invariant gl_Position;          // veils lie exactly where other shaders draw the same thing
        void main() {
            mat4 toWorld = placement();
            tint = color;
            kind = vec2(floor(uv.x), uv.y);
            place = (toWorld * vec4(position, 1)).xyz;
            side = mat3(toWorld) * normal;
            float sway = fract(uv.x), gust = time * 1.3 + place.x * .4 + place.z * .25;
            place += sway * (dot(side, side) < 1e-6
                ? vec3(.2 * sin(time * 5. + place.z * 3.), .3 * sin(time * 9. + place.x * 9.) + .1, .2 * sin(time * 6.3 + place.x * 4.))
                : .09 * vec3(sin(gust), .8 * sin(gust * 1.7), .6 * cos(gust * .8)) + _Wind.xyz * (.8 + .2 * sin(gust * 4.)));
            gl_Position = worldToClip * vec4(place, 1);
        }
        """;

    /// <summary>
    /// Low-poly things. Colour alpha is the baked shade; a normal of zero length glows. UV: x is 1 and more on what lets
    /// light through, its fraction how far a corner sways; y is 1 where the renderer's tint applies.
    /// </summary>
    /// <param name="fades">For what the game makes see-through at times: characters, and things that come and go.</param>
    public static Shader Solid(bool fades = false) => new()
    {
        Name = fades ? "World/Fading" : "World/Solid",
        Blend = fades ? Blend.Alpha : Blend.Off,
        RenderQueue = fades ? RenderQueue.LastOpaque : RenderQueue.Opaque,
        Vertex = SolidVertex,
        Fragment = Air + (fades ? Opacity : "float opacity(vec3 place) { return 1.; }\n") + """
            in vec4 tint;
            in vec3 place, side;
            in vec2 kind;
            out vec4 result;
            uniform vec4 _Color = vec4(1);      // multiplies everything; alpha below 1 needs a see-through material
            uniform vec4 _Tint = vec4(0);       // a player's colour for the tinted parts; alpha 0: their own
            uniform float _Rim = 0.;            // 1 for characters and what they hold: a light edge
            uniform float _Haze = 1.;           // how much of the haze it takes; clouds take half

            void main() {
                vec3 way = place - eye, color = mix(tint.rgb, _Tint.rgb, kind.y * _Tint.a) * _Color.rgb;
                color *= color;
                vec3 n = normalize(side);
                float thin = kind.x, a = dot(n, sun), lit = max(a * .86 + .14, 0.) + thin * max(-a, 0.) * .75;
                float open = sunlit(place + mix(n * (.09 - .07 * max(a, 0.)), sun * .12, thin));
                float edge = pow(1. - clamp(dot(n, -normalize(way)), 0., 1.), 3.) * _Rim, against = max(dot(normalize(way), sun), 0.);
                vec3 shaded = color * (mix(ground, sky, n.y * .5 + .5) * tint.a * (1. + .15 * _Rim) + light * lit * open * mix(1., tint.a, .45));
                shaded += edge * ((.35 + .65 * max(n.y, 0.)) * sky * .9 + light * against * against * .55 * open);
                // Without a branch: drivers that draw with the processor would run both sides for every point.
                bool glows = dot(side, side) < 1e-6;
                result = vec4(finish(fade(glows ? color * 1.25 : shaded, way, _Haze)), _Color.a * opacity(place));
            }
            """,
    };

    /// <summary>Ghosts: pale all over, whatever they wear, and brighter at their edges.</summary>
    public static Shader Ghost() => new()
    {
        Name = "World/Ghost",
        Blend = Blend.Alpha,
        RenderQueue = RenderQueue.Transparent - 1,
        Vertex = SolidVertex,
        Fragment = Air + """
            in vec4 tint;
            in vec3 place, side;
            in vec2 kind;
            out vec4 result;
            uniform vec4 _Color = vec4(1);
            void main() {
                vec3 way = place - eye;
                float edge = dot(side, side) < 1e-6 ? 0. : 1. - abs(dot(normalize(side), normalize(way)));
                // Eyes stay dark.
                vec3 color = _Color.rgb * mix(.3, 1., smoothstep(.08, .25, dot(tint.rgb, vec3(.3, .6, .1)))) + .3 * edge * edge;
                result = vec4(finish(fade(color * color, way, 1.)), mix(_Color.a, 1., edge * edge));
            }
            """,
    };

    /// <summary>Writes depth and no colour. So nothing that is drawn later shows behind the object.</summary>
    public static Shader Veil() => new()
    {
        Name = "World/Veil",
        Blend = Blend.Alpha,
        RenderQueue = RenderQueue.Transparent - 2,
        Vertex = SolidVertex,
        Fragment = """
            out vec4 result;
            void main() { result = vec4(0); }
            """,
    };

    /// <summary>The light on things within reach: drawn over them, strongest at their edges and the nearer the player is.</summary>
    public static Shader Highlight() => new()
    {
        Name = "World/Highlight",
        Blend = Blend.Alpha,
        DepthWrite = false,
        RenderQueue = RenderQueue.Transparent,
        Vertex = SolidVertex,
        Fragment = Opacity + """
            in vec4 tint;
            in vec3 place, side;
            in vec2 kind;
            out vec4 result;
            uniform vec4 _Color = vec4(1);
            uniform float _DistanceRatio = 1.;
            void main() {
                float edge = dot(side, side) < 1e-6 ? 0. : 1. - abs(dot(normalize(side), normalize(eye - place)));
                result = vec4(_Color.rgb, opacity(place) * smoothstep(0., .5, _DistanceRatio) * (.1 + .65 * edge * edge + .05 * sin(time * 4.)));
            }
            """,
    };

    /// <summary>The sea: facets whose corners bob, glitter, foam along the shore and round what floats.</summary>
    public static Shader Water() => new()
    {
        Name = "World/Water",
        Blend = Blend.Alpha,
        Cull = Cull.Nothing,
        DepthWrite = false,
        RenderQueue = RenderQueue.Transparent - 10,
        Vertex = """
            out vec3 place;
            out float shore;
            flat out vec4 sines, cosines;                   // of the turns
            uniform vec4 _Turn;                             // how what floats is turned, in radians
            void main() {
                place = (placement() * vec4(position, 1)).xyz;
                shore = uv.x;
                sines = sin(_Turn);
                cosines = cos(_Turn);
                gl_Position = worldToClip * vec4(place, 1);
            }
            """,
        Fragment = "#define HARD_SHADOWS\n" + Air + """
            in vec3 place;
            in float shore;
            flat in vec4 sines, cosines;
            out vec4 result;
            uniform vec4 _Shallow, _Mid, _Deep;
            uniform vec4 _Wave = vec4(1.15, .16, .4, 1.);   // facet size, height, glitter, foam
            uniform vec4 _Body0, _Body1, _Body2, _Body3;    // what floats: centre x, z and half sizes

            float spot(vec2 i) {
                vec3 p = fract(vec3(i.xyx) * .1031);
                p += dot(p, p.yzx + 33.33);
                return fract((p.x + p.y) * p.z);
            }

            float bob(vec2 i) { return .5 + .5 * sin(spot(i) * 6.283 + time * (.7 + .6 * spot(i + 7.))); }

            float soft(vec2 p) {
                vec2 i = floor(p), f = fract(p);
                f = f * f * (3. - 2. * f);
                return mix(mix(spot(i), spot(i + vec2(1, 0)), f.x), mix(spot(i + vec2(0, 1)), spot(i + 1.), f.x), f.y);
            }

            float hull(float edge, vec4 body, float sine, float cosine) {
                if (body.z <= 0.) return edge;
                vec2 w = place.xz - body.xy;
                w = abs(vec2(w.x * cosine - w.y * sine, w.x * sine + w.y * cosine)) - body.zw + .25;
                return min(edge, length(max(w, 0.)) + min(max(w.x, w.y), 0.) - .25);
            }

            void main() {
                // A triangle lattice whose corners bob gives the facets their slopes.
                vec3 way = place - eye, d = normalize(way);
                vec2 q = place.xz / _Wave.x;
                q += .35 * vec2(sin(q.y * .9 + time * .2), sin(q.x * .7));
                vec2 s = vec2(q.x - q.y * .57735, q.y * 1.1547), i = floor(s), f = s - i;
                bool low = f.x + f.y < 1.;
                float a = bob(i + vec2(1, 0)), b = bob(i + vec2(0, 1)), o = bob(low ? i : i + 1.);
                vec2 g = low ? vec2(a - o, b - o) : vec2(o - b, o - a);
                g = vec2(g.x, (g.y * 2. - g.x) * .57735) * 2. * _Wave.y / (1. + length(way) * .05);
                vec3 n = normalize(vec3(-g.x, 1., -g.y)), r = reflect(d, n), m = reflect(d, normalize(vec3(n.x * .8, 1., n.z * .8)));

                float edge = hull(hull(shore, _Body0, sines.x, cosines.x), _Body1, sines.y, cosines.y);
                edge = hull(hull(edge, _Body2, sines.z, cosines.z), _Body3, sines.w, cosines.w);
                float lit = sunlit(place), level = clamp(1. + d.y, 0., 1.);
                vec3 color = mix(mix(_Shallow.rgb, _Mid.rgb, smoothstep(0., 4.5, shore)), _Deep.rgb, smoothstep(3., 20., shore));
                color *= color * (sky * 1.05 + light * max(dot(n, sun) * .86 + .14, 0.) * (.35 + .65 * lit));
                color = mix(color, air(normalize(vec3(r.x, abs(r.y) + .1, r.z))), .03 + .5 * level * level * level * level * level)
                    + light * _Wave.z * pow(max(dot(m, sun), 0.), 90.) * lit;

                // Foam: a soft line along the edge, a broken one outside it.
                float x = soft(place.xz * .8 + time * .1), y = soft(place.xz * 2.6 - time * .15), e = edge + (x - .5) * .55 + (y - .5) * .18;
                float foam = clamp((1. - smoothstep(.25, .56, e)) * .95
                    + smoothstep(.95, 1.1, e) * (1. - smoothstep(1.16, 1.45, e)) * smoothstep(.32, .55, y + .25 * x) * .6, 0., 1.) * _Wave.w;
                color = mix(color, vec3(.93, .97, .92) * (sky * .9 + light * .75 * (.7 + .3 * lit)), foam);
                result = vec4(finish(fade(color, way, 1.)), max(mix(.42, 1., smoothstep(-.1, 3.2, shore)), foam));
            }
            """,
    };

    /// <summary>
    /// Paints the same air() that fade mixes into far things, so they melt into the sky behind them
    /// without an edge; a change to the colour of the air has to stay in that function. The sun is
    /// a disc by angle: full up to 2.4 degrees from its middle, half mixed at 2.65, gone from 2.9.
    /// The clamp keeps acos defined when rounding takes the dot product just past 1. The queue also
    /// puts the sky ahead of the fading things at LastOpaque, which blend with what is already
    /// drawn and need it there. It writes no depth, so it can't hide what comes later.
    /// </summary>
    public static Shader Sky() => new()
    {
        Name = "World/Sky",
        Vertex = ShaderText.SkyVertex,
        DepthWrite = false,
        Cull = Cull.Nothing,
        RenderQueue = RenderQueue.LastOpaque - 10, // behind all that covers: less of it to draw
        Fragment = Air + """
            in vec3 direction;
            out vec4 result;
            void main() {
                vec3 d = normalize(direction);
                float angle = degrees(acos(clamp(dot(d, sun), -1., 1.)));
                result = vec4(finish(mix(air(d), vec3(1.15, 1.02, .78), 1. - smoothstep(2.4, 2.9, angle))), 1);
            }
            """,
    };

    /// <summary>Soft discs on the ground: the shadow under things, the glow round a fire.</summary>
    public static Shader Disc() => new()
    {
        Name = "World/Disc",
        Blend = Blend.Alpha,
        DepthWrite = false,
        Cull = Cull.Nothing,
        RenderQueue = RenderQueue.Transparent - 20,
        Vertex = """
            out vec4 tint;
            out vec3 place;
            void main() {
                place = (placement() * vec4(position, 1)).xyz;
                tint = color;
                gl_Position = worldToClip * vec4(place, 1);
            }
            """,
        Fragment = """
            in vec4 tint;
            in vec3 place;
            out vec4 result;
            uniform vec4 _Color = vec4(1);
            void main() {
                float f = clamp((distance(place, eye) - haze.x) / (haze.y - haze.x), 0., 1.);
                result = tint * _Color * vec4(1, 1, 1, 1. - f * (2. - f) * haze.z); // the haze takes shadows and lights too
            }
            """,
    };

    /// <summary>
    /// Smoke, dust and fog: soft lumps that the light passes through. One square a lump; its round side is worked out from the
    /// corners, so that each lump is light toward the sun and dark below, however it is turned.
    /// </summary>
    public static Shader Smoke() => new()
    {
        Name = "World/Smoke",
        Blend = Blend.Alpha,
        DepthWrite = false,
        Cull = Cull.Nothing,
        RenderQueue = RenderQueue.Transparent,
        // Lumps lie over each other, so all that changes slowly is worked out at their corners.
        Vertex = "#define HARD_SHADOWS\n" + Light + """
            out vec4 tint, beyond;
            out vec3 place;
            out vec2 at;
            out float open;
            void main() {
                place = (placement() * vec4(position, 1)).xyz;
                at = uv * 2. - 1.;
                vec3 way = place - eye;
                float f = clamp((length(way) - haze.x) / (haze.y - haze.x), 0., 1.);
                beyond = vec4(air(normalize(way)), f * (2. - f) * haze.z);
                tint = vec4(color.rgb * color.rgb, color.a * smoothstep(1.5, 5., length(way))); // not into the camera
                open = mix(.45, 1., sunlit(place));
                gl_Position = worldToClip * vec4(place, 1);
            }
            """,
        Fragment = Finish + """
            in vec4 tint, beyond;
            in vec3 place;
            in vec2 at;
            in float open;
            out vec4 result;

            void main() {
                float r = length(at), angle = atan(at.y, at.x);
                // Five lobes, like a cloud that a child draws
                float rim = .86 + .075 * sin(angle * 5. + 1.) + .045 * sin(angle * 3. + 4.);
                float alpha = tint.a * (1. - smoothstep(rim * .5, rim, r)) * smoothstep(-.05, .3, place.y);
                // Where right and up lie in the world, however the square is turned
                vec3 px = dFdx(place), py = dFdy(place);
                vec2 ux = dFdx(at), uy = dFdy(at);
                if (alpha < .004) discard;
                float turn = ux.x * uy.y - ux.y * uy.x;
                vec3 n = normalize(normalize((px * uy.y - py * ux.y) / turn) * at.x + normalize((py * ux.x - px * uy.x) / turn) * at.y
                    + normalize(eye - place) * sqrt(max(1. - r * r, .04)));
                float toward = dot(n, sun) * .5 + .5;
                vec3 color = tint.rgb * (mix(ground, sky, n.y * .5 + .5) * 1.1 + light * toward * toward * open);
                result = vec4(finish(mix(color, beyond.rgb, beyond.a)), alpha);
            }
            """,
    };
}
