/*
 * Adds the parts of a stage that react to touch: doors, the plates that open them, and repulsors.
 * `AddDoors` makes the doors first, because each plate needs its finished door as a target.
 */
namespace Game;

public static partial class StageRecipe
{
    const float PlateSize = 1.2f;

    static void AddDoors(StageText text, WorldType world, WalkSurface ground, SceneObject root)
    {
        // Each plate's door must be among the map's doors, and no two doors may be equal.
        // Otherwise the dictionary throws.
        var doors = text.Doors.ToDictionary(static door => door, door => AddDoor(door, world, ground, root));
        foreach (var plate in text.Plates)
        {
            var place = new SceneObject("Plate") { Parent = root, LocalPosition = plate.Position };
            var button = place.Add<PushButton>();
            (button.target, button.visual) = (doors[plate.Door], StageScenery.Plate(world, PlateSize));
            button.visual.Parent = place;
            var wire = place.Add<LineIndicator>();
            (wire.target, wire.color) = (doors[plate.Door].Object, SignalColors.Agency.WithAlpha(0.5f));
            AddTrigger(place, new(0, 0.5f, 0), new(PlateSize, 1, PlateSize));
        }
    }

    static Activatable AddDoor(StageDoor door, WorldType world, WalkSurface ground, SceneObject root)
    {
        var (size, middle) = (door.Area.Size, door.Area.Centre);
        var wall = StageScenery.Door(world, door);
        (wall.Parent, wall.Layer) = (root, Layers.Environment);
        var box = wall.Add<BoxCollider>();
        (box.Center, box.Size) = (new(0, StageScenery.DoorHeight / 2, 0), new(size.X, StageScenery.DoorHeight, size.Y));
        // A turn other than 0 makes a rotating door, and its slide is then ignored. With a turn of
        // 0 the door moves from its middle by `Slide`.
        Activatable opens = door.Turn != 0 ? wall.Add<ActivatableRotator>() : wall.Add<ActivatableMover>();
        if (opens is ActivatableRotator turns) turns.goalRotation = new(0, door.Turn, 0);
        if (opens is ActivatableMover slides) (slides.startingPosition, slides.goalPosition) = (middle, middle + door.Slide);
        // The last value is the area that a sliding door covers once open. A turning door gives
        // null.
        opens.way = (ground, door.Area, door.Turn != 0 ? null : door.Area.Moved(door.Slide));
        return opens;
    }

    static void AddRepulsor(StageRepulsor coil, WorldType world, SceneObject root)
    {
        var place = StageScenery.Plate(world, PlateSize);
        (place.Parent, place.LocalPosition) = (root, coil.Position);
        place.Mark(EffectKind.Circle, coil.Radius, SignalColors.Agency.WithAlpha(0.5f), new(0, 0.03f, 0));
        var field = new SceneObject("Field") { Parent = place, Layer = Layers.Coil };
        var repulsor = field.Add<Repulsor>();
        (repulsor.force, repulsor.layerMask) = (coil.Force, 1 << Layers.Projectile | 1 << Layers.Ragdoll | 1 << Layers.Piece);
        // The trigger is a box round the marked circle: a radius of 3 gives 6 by 6 metres, from
        // the ground up to 2.
        AddTrigger(field, new(0, 1, 0), new(2 * coil.Radius, 2, 2 * coil.Radius));
    }
}
