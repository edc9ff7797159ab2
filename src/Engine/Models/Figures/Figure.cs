using System.Numerics;

namespace Engine;

/// <summary>A person, posed by an animator. When the figure's object moves, the legs walk by themselves.</summary>
public sealed class Figure : MeshVisual
{
    public const string WeaponBoneName = "Weapon_Bone";

    /// <summary>Seconds from <see cref="ReachForHip"/> until the hand is at the hip.</summary>
    public const float HandToHip = 0.07f;

    public const float HandBack = 0.22f;

    const float MostLookDegrees = 75, LookSpeed = 9;
    const float LagSeconds = 0.04f, MostLagDegrees = 30;
    const float TeleportSpeed = 16;         // m/s

    static readonly Vector3 hip = new(0.27f, -0.1f, 0.06f);

    readonly SceneObject[] bones = new SceneObject[Skeleton.BoneCount];
    readonly BonePlace[] places = new BonePlace[Skeleton.BoneCount];
    readonly Gait gait = new();
    SceneObject weaponBone = null!;
    Pose pose = new();
    BonePlace weapon;
    Vector3 lastPosition, velocity;
    Spring leaning = new(90, 11), flinch = new(160, 12), trailing = new(70, 6);
    float breath, look, hipLag, reached = HandBack;
    Quaternion lastRotation;

    public FigureBody? Body;

    public PoseLibrary? Poses;

    public Animator? Animator;

    /// <summary>The name of the pose or clip that the figure shows when it has no animator.</summary>
    public string Clip = "Stand";

    /// <summary>The moment of <see cref="Clip"/> that the figure shows: 0 is the start of the clip, 1 its end.</summary>
    public float ClipShare = 1;

    /// <summary>Replacements for the animator's poses. The key is the name of a pose, the value is the name of its replacement.</summary>
    public Dictionary<string, string> OwnPoses { get; } = [];

    /// <summary>Whether a ragdoll places the bones.</summary>
    public bool IsLimp;

    /// <summary>The head turns towards this place.</summary>
    public Vector3? Watched;

    /// <summary>Whether the figure is drawn without its hat, its armour and the thing in its left hand.</summary>
    public bool IsBare;

    /// <summary>Raised when a foot comes down. The argument is -1 for the left foot and 1 for the right one.</summary>
    public event Action<int>? Stepped;

    public Figure() => Look.Outline = 1;

    public SceneObject WeaponBone => weaponBone;

    public Held? Held => weaponBone.Children.Count > 0 ? weaponBone.Children[0].Get<Held>() : null;

    public SceneObject Bone(BodyBone bone) => bones[(int)bone];

    public Vector3 Muzzle => Held is { } held ? held.Object.TransformPoint(held.Muzzle) : weaponBone.Position;

    public Matrix4x4 PlaceOf(WornPart worn) => Matrix4x4.CreateScale(MeasureOf(worn.Bone)) * Bone(worn.Bone).WorldMatrix;

    /// <summary>The world matrix of the thing in the left hand, <see cref="FigureBody.InLeftHand"/>.</summary>
    public Matrix4x4 PlaceOfCarried => Object.WorldMatrix with { Translation = Bone(BodyBone.LeftHand).Position };

    /// <summary>Makes the upper body flinch in this direction.</summary>
    public void Push(Vector3 direction, float strength = 1) =>
        flinch.Velocity += Object.InverseTransformDirection(direction) * (240 * strength);

    /// <summary>Moves the right hand to the hip and back, to change the weapon.</summary>
    public void ReachForHip() => reached = 0;

    /// <summary>Creates the bones. This happens by itself when the figure wakes. Call the method only if you need the bones earlier.</summary>
    public void Build()
    {
        for (var i = 0; i < bones.Length; i++) bones[i] = new SceneObject(((BodyBone)i).ToString()) { Parent = Object };
        weaponBone = new SceneObject(WeaponBoneName) { Parent = Object };
    }

    protected override void Created()
    {
        if (weaponBone == null) Build();
        Animator ??= GetInParents<Animator>();
        lastPosition = Object.Position;
    }

    protected override void Enabled()
    {
        base.Enabled();
        (lastPosition, lastRotation) = (Object.Position, Object.Rotation);
        Take(0);
    }

    internal override void TakePose() => Take(Time.Delta);

    void Take(float seconds)
    {
        if (IsLimp || Body == null || Poses == null) return;
        Move(seconds);
        pose = AnimatedPose();
        gait.Walk(ref pose);
        AddSmallMovements(ref pose);
        Reach(ref pose);
        weapon = Skeleton.PlaceBody(pose, Body.Measures, places);
        weaponBone.LocalPosition = weapon.Position;
        weaponBone.LocalRotation = weapon.Rotation;
        PlaceArms();
        for (var i = 0; i < bones.Length; i++)
        {
            bones[i].LocalPosition = places[i].Position;
            bones[i].LocalRotation = places[i].Rotation;
        }
        Object.LocalScale = new Vector3(1 + pose.Squash * 0.5f, 1 - pose.Squash, 1 + pose.Squash * 0.5f) * Body.Measures.Size;
    }

    // The hands follow a weapon that other code has moved in this frame.
    protected override void LaidOut()
    {
        var isWhereItWas = weaponBone.LocalRotation == weapon.Rotation && weaponBone.LocalPosition == weapon.Position;
        if (IsLimp || Body == null || isWhereItWas) return;
        weapon = new(weaponBone.LocalPosition, weaponBone.LocalRotation);
        PlaceArms();
        for (var i = (int)BodyBone.LeftShoulder; i <= (int)BodyBone.RightHand; i++)
        {
            bones[i].LocalPosition = places[i].Position;
            bones[i].LocalRotation = places[i].Rotation;
        }
    }

    void PlaceArms()
    {
        var arms = pose;
        var held = Held;
        if (held is { IsForOneHand: true } && arms.LeftFree == 0) arms.LeftFree = 1;
        Skeleton.PlaceArms(arms, Body!.Measures, weapon, held?.Hold ?? default, places);
        // A second weapon points in the direction of the first.
        ref var left = ref places[(int)BodyBone.LeftHand];
        if (Bone(BodyBone.LeftHand).Children is [var second, ..] && second.Get<Held>() != null) left = left with { Rotation = weapon.Rotation };
    }

    void Move(float seconds)
    {
        var position = Object.Position;
        // In the interface a figure doesn't walk when a layout moves it.
        var moved = Object.Layer == Visual.CanvasLayer ? Vector3.Zero : position - lastPosition;
        lastPosition = position;
        if (seconds <= 0) return;
        var before = velocity;
        velocity = Object.InverseTransformDirection(moved) / (seconds * Object.Scale.Y);
        // Keeps the old velocity if the new one is useless: far too high after a teleport, or NaN while the figure has size 0.
        if (!(velocity.LengthSquared() <= TeleportSpeed * TeleportSpeed)) velocity = before;
        if (gait.Step(velocity, seconds) is not 0 and var foot) Stepped?.Invoke(foot);
        leaning.Step(velocity * 2.2f, seconds);
        flinch.Step(Vector3.Zero, seconds);
        trailing.Step(velocity / Gait.Run, seconds);
        breath += seconds;
        reached = MathF.Min(reached + seconds, HandBack);
        Turn(seconds);
        look += (LookAt() - look) * Math.Min(1, LookSpeed * seconds);
    }

    // The head turns first, the hips last.
    void Turn(float seconds)
    {
        var ahead = Vector3.Transform(Vector3.Transform(Vector3.UnitZ, Object.Rotation), Quaternion.Conjugate(lastRotation));
        lastRotation = Object.Rotation;
        var newLag = float.RadiansToDegrees(MathF.Atan2(ahead.X, ahead.Z)) / seconds * LagSeconds;
        hipLag += (Math.Clamp(newLag, -MostLagDegrees, MostLagDegrees) - hipLag) * (1 - MathF.Exp(-seconds / LagSeconds));
    }

    float LookAt()
    {
        if (Watched is not { } place) return 0;
        var way = Object.InverseTransformDirection(place - Object.Position);
        return Math.Clamp(float.RadiansToDegrees(MathF.Atan2(way.X, way.Z)), -MostLookDegrees, MostLookDegrees);
    }

    Pose AnimatedPose()
    {
        if (Animator == null) return Poses![Clip].At(ClipShare);
        var whole = PoseOf(Animator.View(), Poses!["Stand"].At(1));
        for (var layer = 1; layer < Animator.LayerCount; layer++) whole.TakeUpper(PoseOf(Animator.View(layer), whole));
        return whole;
    }

    Pose PoseOf(in AnimatorView view, in Pose otherwise)
    {
        var now = PoseOf(view.Now, otherwise);
        var share = view.Blend * view.Blend * (3 - 2 * view.Blend);
        return share >= 1 ? now : Pose.Lerp(PoseOf(view.Before, otherwise), now, share);
    }

    Pose PoseOf(in AnimatorMoment moment, in Pose otherwise)
    {
        if (string.IsNullOrEmpty(moment.Pose)) return otherwise;
        var name = OwnPoses.GetValueOrDefault(moment.Pose, moment.Pose);
        return Poses!.Has(name) ? Poses[name].At(moment.Share) : otherwise;
    }

    void AddSmallMovements(ref Pose now)
    {
        var calm = 1 - gait.Effort;
        var lungs = MathF.Sin(breath * 2.1f) * calm;
        var weightShift = MathF.Sin(MathF.Sin(breath * (MathF.PI / 3)) * (MathF.PI / 2)) * calm * now.Walks;
        now.Hips += new Vector3(weightShift * 0.022f, lungs * 0.006f - 0.004f - MathF.Abs(weightShift) * 0.004f, 0);
        now.Tilt -= weightShift * 1.5f;
        now.Lean += lungs * 1.2f + velocity.Z * 2.2f - leaning.Value.Z + flinch.Value.Z;
        now.Tilt += velocity.X * 2.2f - leaning.Value.X + flinch.Value.X;
        now.Nod -= lungs * 0.8f + flinch.Value.Z * 0.6f;
        now.Weapon += new Vector3(MathF.Sin(breath * 1.3f) * 0.012f, lungs * 0.007f + MathF.Sin(breath * 0.9f) * 0.014f, 0) * calm;
        now.Sway -= hipLag;
        now.Look += look + hipLag + MathF.Sin(breath * 0.37f) * MathF.Sin(breath * 0.83f) * 5 * calm;
    }

    void Reach(ref Pose now)
    {
        if (reached >= HandBack) return;
        var share = reached < HandToHip ? reached / HandToHip : 1 - (reached - HandToHip) / (HandBack - HandToHip);
        share = share * share * (3 - 2 * share);
        now.Weapon = Vector3.Lerp(now.Weapon, hip, share);
        now.WeaponPitch += (70 - now.WeaponPitch) * share;
        (now.RightFree, now.LeftFree) = (now.RightFree * (1 - share), MathF.Max(now.LeftFree, share));
    }

    public override void Draw(SceneDrawing drawing)
    {
        if (Body == null) return;
        var thick = Body.Measures.Thick;
        var limb = new Vector3(thick, 1, thick);
        var (head, chest, hips) = IsBare && Body.Bare is { } bare ? bare : (Body.Head, Body.Chest, Body.Hips);
        Part(drawing, hips, BodyBone.Hips, MeasureOf(BodyBone.Hips), Color.White);
        Part(drawing, chest, BodyBone.Chest, MeasureOf(BodyBone.Chest), Color.White);
        Part(drawing, head, BodyBone.Head, MeasureOf(BodyBone.Head), Color.White);
        for (var side = 0; side < 2; side++)
        {
            Part(drawing, Body.Limbs.UpperArm, BodyBone.LeftUpperArm + side, limb, Body.UpperArm);
            Part(drawing, Body.Limbs.LowerArm, BodyBone.LeftLowerArm + side, limb, Body.LowerArm);
            Part(drawing, Body.Limbs.Hand, BodyBone.LeftHand + side, new(thick * Body.HandSize), Body.Hand);
            Part(drawing, Body.Limbs.Thigh, BodyBone.LeftUpperLeg + side, limb, Body.Thigh);
            Part(drawing, Body.Limbs.Shin, BodyBone.LeftLowerLeg + side, limb, Body.Shin);
            Part(drawing, Body.Limbs.Shoe, BodyBone.LeftFoot + side, limb, Body.Shoe);
        }
        DrawExtras(drawing);
    }

    Vector3 MeasureOf(BodyBone bone)
    {
        var measures = Body!.Measures;
        return bone == BodyBone.Head ? new(measures.Head * 1.06f) : new(measures.Wide, 1, measures.Wide);
    }

    void DrawExtras(SceneDrawing drawing)
    {
        if (Body!.OnRightArm is { } arm) Part(drawing, arm, BodyBone.RightLowerArm, Vector3.One, Color.White);
        if (Body.InLeftHand is { } carried && !IsBare) drawing.Add(carried, PlaceOfCarried, Look);
        for (var i = 0; i < Body.Loose.Count; i++)
        {
            var loose = Body.Loose[i];
            var bounce = MathF.Sin(gait.Phase * 2 * MathF.Tau) * gait.Effort * 7;
            var pitch = float.Lerp(loose.Rest, loose.Run, Math.Clamp(trailing.Value.Z, -0.3f, 1.2f)) + bounce;
            var swing = Matrix4x4.CreateRotationX(float.DegreesToRadians(pitch))
                * Matrix4x4.CreateRotationZ(float.DegreesToRadians(trailing.Value.X * -40));
            drawing.Add(loose.Mesh, swing * Matrix4x4.CreateTranslation(loose.Pivot) * bones[(int)loose.Bone].WorldMatrix, Look);
        }
    }

    void Part(SceneDrawing drawing, Mesh mesh, BodyBone bone, Vector3 scale, Color paint)
    {
        var look = Look;
        look.Tint *= paint;
        drawing.Add(mesh, Matrix4x4.CreateScale(scale) * bones[(int)bone].WorldMatrix, look);
    }
}
