namespace Farlane.Tests;

public class SceneryTogglesTest
{
    [Fact]
    public void The_side_of_the_water_changes_in_the_frame_in_which_the_camera_crosses_it()
    {
        var game = BootedGame.InMenu();
        var lens = new SceneObject("Lens").Add<Camera>();
        foreach (Camera other in Scenes.FindAll<Camera>())
            other.IsMain = other == lens;

        foreach (float height in (float[])[2, -5, 2])
        {
            lens.Transform.Position = Vector3.UnitY * height;
            game.Step();
            bool isAbove = height > 0;
            Assert.Equal(isAbove, Scenes.FindTagged(Tags.WaterTopMap) is not null);
            Assert.Equal(isAbove, Scenes.FindTagged(Tags.WaterBottom) is null);
            Assert.Equal(isAbove, Scenes.Find("Skyline") is not null);
            Assert.Equal(isAbove, Atmosphere.FogEnd >= Heights.MistEnd);
        }
    }
}
