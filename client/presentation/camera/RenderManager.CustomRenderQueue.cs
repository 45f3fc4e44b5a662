/*
 * Names fixed steps of the drawing order as integers, with unused numbers between them.
 */
namespace Game;

public partial class RenderManager
{
    /// <summary>When materials are drawn; lower ones first.</summary>
    public enum CustomRenderQueue
    {
        Background = 1000,
        Geometry = 2000,
        AlphaTest = 2450,
        GeometryLast = 2500,
        Transparent = 3000,
        /// <summary>
        /// Drawn after Transparent; 3001 still fits between.
        /// </summary>
        TransparentPlus2 = 3002,
        TransparentPlus3 = 3003,
        Overlay = 4000,
    }
}
