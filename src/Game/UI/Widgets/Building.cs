namespace Game;

/// <summary>Adds elements to a screen, and sets their size and place.</summary>
public static class Building
{
    extension(Image image)
    {
        public Image Edged(Color edge, float width)
        {
            (image.Edge, image.EdgeWidth) = (edge, width);
            return image;
        }
    }

    extension(Rect rect)
    {
        public Rect Child(string name = "") => new SceneObject(name) { Layer = rect.Object.Layer, Parent = rect.Object }.Add<Rect>();

        public T Part<T>(Template<T> template) where T : Component
        {
            var part = template.Build();
            part.Parent = rect.Object;
            return part.Get<T>()!;
        }

        /// <summary>Adds a child as large as this element, less the margin on each side.</summary>
        public Rect Cover(float margin = 0) => rect.Child().Stretch(margin, margin, margin, margin);

        public Rect Row(float gap = Theme.ButtonGap, Align align = Align.Center) => rect.Line<RowLayout>(gap, align);

        public Rect Column(float gap = Theme.CellGap, Align align = Align.Center) => rect.Line<ColumnLayout>(gap, align);

        /// <param name="columns">0 for as many as fit</param>
        public Rect Grid(float cellWidth, float cellHeight, float gap = Theme.CellGap, int columns = 0)
        {
            var grid = rect.Child();
            var layout = grid.Object.Add<GridLayout>();
            layout.CellSize = new(cellWidth, cellHeight);
            layout.Gap = new(gap);
            layout.Columns = columns;
            layout.Align = Align.Top;
            grid.Object.Add<ContentFit>();
            if (columns == 0) grid.Object.Add<LayoutElement>().FlexibleWidth = 1;
            return grid;
        }

        /// <summary>Shows one cell for each thing. Existing cells are reused, and surplus cells are hidden.</summary>
        public void ShowCells<T, TCell>(IReadOnlyList<T> things, Template<TCell> template, Action<TCell, T> fill) where TCell : Component
        {
            var cells = rect.Object.Children.Select(child => child.Get<TCell>()).OfType<TCell>().ToList();
            while (cells.Count < things.Count) cells.Add(template.Create(rect.Object));
            for (var i = 0; i < cells.Count; i++)
            {
                if (i < things.Count) fill(cells[i], things[i]);
                cells[i].Object.Active = i < things.Count;
            }
        }

        public Rect Space(float size) => rect.Child("Space").Sized(size, size);

        /// <summary>Adds an empty element that takes the free room in a row or column, and so pushes its neighbours apart.</summary>
        public Rect Spring()
        {
            var spring = rect.Child("Spring").Sized(1, 1);
            var element = spring.Object.GetOrAdd<LayoutElement>();
            (element.FlexibleWidth, element.FlexibleHeight) = (1, 1);
            return spring;
        }

        /// <summary>Sets the element's size, and its preferred size in a layout. A width or height of 0 changes nothing.</summary>
        public Rect Sized(float width, float height)
        {
            var element = rect.Object.GetOrAdd<LayoutElement>();
            if (width > 0) rect.Width = element.PreferredWidth = width;
            if (height > 0) rect.Height = element.PreferredHeight = height;
            return rect;
        }

        /// <summary>Places the element at a corner, an edge or the middle of its parent.</summary>
        /// <param name="x">the distance from the left or right edge; for a centred element, how far it moves to the right</param>
        /// <param name="y">the distance from the top or bottom edge; for a centred element, how far it moves up</param>
        public Rect Pin(Align at, float x = 0, float y = 0)
        {
            var share = at.ToShare();
            rect.Pivot = share;
            rect.Anchor(share.X, share.Y);
            rect.AnchoredPosition = new(share.X == 1 ? -x : x, share.Y == 1 ? -y : y);
            return rect;
        }

        /// <summary>Frees the element from its parent's layout.</summary>
        public Rect Loose()
        {
            rect.Object.GetOrAdd<LayoutElement>().IgnoresLayout = true;
            return rect;
        }

        /// <summary>Makes the element as wide as its parent, less the margin on each side.</summary>
        public Rect Wide(float margin = 0)
        {
            (rect.AnchorMin, rect.AnchorMax) = (rect.AnchorMin with { X = 0 }, rect.AnchorMax with { X = 1 });
            rect.SizeDelta = rect.SizeDelta with { X = -2 * margin };
            return rect;
        }

        /// <summary>Lets the element grow into the free room of its row or column.</summary>
        public Rect Grow()
        {
            var element = rect.Object.GetOrAdd<LayoutElement>();
            if (rect.Parent?.Layout is ColumnLayout) element.FlexibleHeight = 1;
            else element.FlexibleWidth = 1;
            return rect;
        }

        public Rect Padded(float sides, float topAndBottom)
        {
            rect.Object.Get<Layout>()!.Padding = new(sides, topAndBottom);
            return rect;
        }

        public Rect Padded(float all) => rect.Padded(all, all);

        /// <summary>Makes the children of a row as high as the row, and the children of a column as wide as the column.</summary>
        public Rect Filled()
        {
            rect.Object.Get<LineLayout>()!.Fills = true;
            return rect;
        }

        public Rect Panel(float corner = Theme.PanelCorner)
        {
            var panel = rect.Child();
            panel.Object.Add<PanelFace>().Corner = corner;
            return panel;
        }

        public Rect Well(float corner = 32)
        {
            var well = rect.Child();
            well.Object.Add<WellFace>().Corner = corner;
            return well;
        }

        /// <summary>Paints the element's background. The pointer still reaches the elements beneath.</summary>
        public Image Ground(Color color, float corner = 0)
        {
            var ground = rect.Object.Add<Image>();
            (ground.Color, ground.Corner, ground.TakesPointer) = (color, corner, false);
            return ground;
        }

        /// <param name="foot">the colour at the bottom</param>
        public Image Ground(Color top, Color foot, float corner = 0)
        {
            var ground = rect.Ground(top, corner);
            ground.Foot = foot;
            return ground;
        }

        /// <summary>Covers the window with a dark layer, which blocks the pointer. Elements that are added later lie in front of the layer.</summary>
        public CanvasGroup Dim(float alpha = 0.8f)
        {
            var dim = rect.Child().Stretch();
            dim.FillsWindow = true;
            var image = dim.Object.Add<Image>();
            (image.Color, image.Foot) = (Theme.DimTop.WithAlpha(alpha), Theme.DimFoot);
            return dim.Object.Add<CanvasGroup>();
        }

        public Image Icon(Icon? icon, float size)
        {
            var image = rect.Child().Sized(size, size).Object.Add<Image>();
            (image.Icon, image.TakesPointer) = (icon, false);
            return image;
        }

        public SignMark Sign(Sign sign, float size)
        {
            var mark = rect.Child().Sized(size, size).Object.Add<SignMark>();
            mark.Sign = sign;
            return mark;
        }

        Rect Line<T>(float gap, Align align) where T : LineLayout, new()
        {
            var line = rect.Child();
            var layout = line.Object.Add<T>();
            (layout.Gap, layout.Align) = (gap, align);
            line.Object.Add<ContentFit>();
            return line;
        }
    }
}
