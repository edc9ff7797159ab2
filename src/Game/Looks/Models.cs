namespace Game;

/// <summary>Puts models of people and things into the interface.</summary>
public static class Models
{
    const float PersonHeight = 1.8f, TowardsEye = -700;

    /// <summary>Shows people slightly from above. Seen straight from the front, their feet would look cut off.</summary>
    static readonly Quaternion fromAbove = Rotations.Euler(-10, 0, 0);

    extension(Rect rect)
    {
        /// <summary>Adds the figure of a person, with a shadow on the ground. Its feet are at the rect's pivot.</summary>
        /// <param name="look">an agent's outfit, or the name of another figure</param>
        /// <param name="turned">in degrees; 0 faces the player</param>
        public Figure Person(string look, string pose, float height, float turned = 0)
        {
            rect.GroundShadow(height * 0.4f);
            // The size is set on a parent, because the figure overwrites its own scale.
            var place = new SceneObject("Place")
            {
                Parent = rect.Object, LocalPosition = new(0, 0, TowardsEye),
                LocalScale = new(height / PersonHeight), LocalRotation = fromAbove * Rotations.Yaw(180 + turned),
            };
            var figure = new SceneObject(look) { Parent = place, Layer = Visual.CanvasLayer }.Add<Figure>();
            People.Dress(figure, look, detail: People.NearEye);
            figure.Clip = pose;
            figure.Build();
            return figure;
        }

        /// <summary>Adds the shadow on the ground below a model that stands on the rect's pivot.</summary>
        public void GroundShadow(float width)
        {
            var shadow = rect.Child().Sized(width, width / 8).Ground(Theme.ShadowColor.WithAlpha(0.5f));
            (shadow.Corner, shadow.Soft) = (width / 16, width / 10);
            shadow.Rect.Anchor(rect.Pivot.X, rect.Pivot.Y);
        }

        /// <summary>
        /// Adds a preview of an agent that stands on the rect's pivot. It shows nothing until <see cref="UIPlayerPreview.Setup"/> is called.
        /// </summary>
        public UIPlayerPreview Agent(float height)
        {
            var preview = UIPlayerPreview.Build(new("Place")
            {
                Parent = rect.Object, Layer = Visual.CanvasLayer, LocalPosition = new(0, 0, TowardsEye),
                LocalScale = new(height / PersonHeight), LocalRotation = fromAbove * Rotations.Yaw(180),
            });
            preview.enableGlow = false;
            return preview;
        }

        /// <param name="metre">canvas units for a metre of the model</param>
        public SceneObject Model(string look, float metre, float seenFromAbove = 0, float turned = 0)
        {
            var model = GameModels.Build(look, detail: 2);
            (model.Parent, model.LocalPosition) = (rect.Object, new(0, 0, TowardsEye / 2));
            (model.LocalScale, model.LocalRotation) = (new(metre), Rotations.Euler(-seenFromAbove, 0, 0) * Rotations.Yaw(turned));
            foreach (var part in model.AllInChildren<Visual>()) part.Object.Layer = Visual.CanvasLayer;
            return model;
        }
    }
}
