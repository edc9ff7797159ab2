/*
 * Poses a figure, adds ragdoll bodies to its bones, lets it fall and checks that the limbs hold
 * together. The skeleton is computed first and copied onto the bones, then FigureFall.Add runs
 * before the person wakes. GoLimp switches the fall on and later off again.
 */
namespace Engine.Tests;

public sealed class RagdollTests : IDisposable
{
    readonly Arena arena = new();

    public void Dispose() => arena.Dispose();

    [Fact]
    public void The_bones_of_a_falling_figure_stay_joined()
    {
        arena.Floor();
        var person = new SceneObject("Person");
        var figure = person.Add<Figure>();
        figure.Build();
        var places = new BonePlace[Skeleton.BoneCount];
        var body = new BodyMeasures();
        var stand = new Pose { Hips = new(0, 0.72f, 0), LeftFoot = new(-0.1f, 0.06f, 0), RightFoot = new(0.1f, 0.06f, 0), LeftFree = 1, RightFree = 1,
            LeftHand = new(-0.4f, 0, 0.1f), RightHand = new(0.4f, 0, 0.1f) };
        var weapon = Skeleton.PlaceBody(stand, body, places);
        // The arms need the weapon place that PlaceBody returns, so the body has to be placed
        // first.
        Skeleton.PlaceArms(stand, body, weapon, default, places);
        for (var i = 0; i < places.Length; i++)
        {
            // The index in places is the numeric value of the BodyBone.
            figure.Bone((BodyBone)i).LocalPosition = places[i].Position;
            figure.Bone((BodyBone)i).LocalRotation = places[i].Rotation;
        }
        FigureFall.Add(figure, layer: 16);
        person.Wake();
        arena.Steps(5);
        // Adding the bodies alone must not make the figure sink: the hips stay at their posed
        // height until GoLimp.
        Assert.Equal(0.72f, figure.Bone(BodyBone.Hips).Position.Y, 0.001f);

        FigureFall.GoLimp(figure, true, new(0, 1, -3));
        arena.Steps(250);
        Assert.InRange(figure.Bone(BodyBone.Head).Position.Y, 0, 0.6f);
        Assert.All(Enum.GetValues<BodyBone>(), bone => Assert.InRange(figure.Bone(bone).Position.Y, -0.05f, 1));
        AssertJoined(BodyBone.LeftUpperArm, BodyBone.LeftLowerArm, BodyMeasures.UpperArm);
        AssertJoined(BodyBone.RightUpperLeg, BodyBone.RightLowerLeg, BodyMeasures.Thigh);
        AssertJoined(BodyBone.LeftLowerLeg, BodyBone.LeftFoot, BodyMeasures.Shin);
        Assert.True(figure.Bone(BodyBone.Chest).Get<Body>()!.Velocity.Length() < 0.1f);

        FigureFall.GoLimp(figure, false);
        // Children without a Body pass too, because their velocity is null.
        Assert.All(figure.Object.Children, child => Assert.True(child.Get<Body>()?.Velocity.Length() is null or 0));
        Assert.Equal(figure.Object, figure.Bone(BodyBone.LeftHand).Parent);

        void AssertJoined(BodyBone upper, BodyBone lower, float length) =>
            Assert.Equal(length, Vector3.Distance(figure.Bone(upper).Position, figure.Bone(lower).Position), 0.03f);
    }
}
