/*
 * Records the copy commands on the first rate above 0 and attaches them to the camera only while
 * the rate stays above 0. Later rate changes just update the material.
 */
namespace Quoll;

/// <summary>Blurs all that a camera has drawn: its picture goes through a smaller one and back.</summary>
public sealed class Bokeh(Camera camera, RenderTexture renderTexture, Material material) : IRate
{
    private static readonly int _BokehTmpTex = PropertyId.Of("_BokehTmpTex"), _Rate = PropertyId.Of("_Rate");

    private CommandList commandBuffer;
    private float blendRate;

    public float GetRate() => blendRate;

    public void SetRate(float rate)
    {
        if (rate == blendRate || camera == null || material == null) return;
        var picture = renderTexture != null ? renderTexture : camera.Target;
        // Leaves before the rate is stored, so a later call with the same rate isn't taken for a
        // repeat.
        if (picture == null) return;
        float before = blendRate;
        blendRate = float.Clamp(rate, 0, 1);
        if (blendRate <= 0)
        {
            if (commandBuffer is not null) camera.RemoveCommands(commandBuffer);
            return;
        }
        commandBuffer ??= new CommandList("Bokeh");
        if (commandBuffer.IsEmpty)
        {
            // Half of each side, so 1920 x 1080 becomes 960 x 540. The size is fixed at recording,
            // hence Refresh.
            commandBuffer.GetTemporary(_BokehTmpTex, picture.Width / 2, picture.Height / 2);
            commandBuffer.Copy(picture, _BokehTmpTex, material);
            commandBuffer.Copy(_BokehTmpTex, picture);
        }
        // Only the step up from 0 attaches the list; otherwise it would be added twice.
        if (before <= 0) camera.AddCommands(CameraEvent.AfterEverything, commandBuffer);
        material.Set(_Rate, blendRate);
    }

    public void Refresh()
    {
        commandBuffer?.Clear();
        float rate = blendRate;
        // Detaches the list and makes the stored rate differ, without which the next call would
        // return at once.
        SetRate(0);
        SetRate(rate);
    }
}
