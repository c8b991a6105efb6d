// Where the pictures of a message stand beside each other.

const GRID_WIDTH = 240;
const GRID_GAP = 4;
const GRID_MAX_TILES = 4;
const SINGLE_MAX_HEIGHT = 280;

const DEFAULT_ASPECT = 0.75;
const MIN_ASPECT = 0.5;
const MAX_ASPECT = 4 / 3;
/** Two pictures alone are a little lower than wide. */
const PAIR_ASPECT = 0.8;

type Picture = { width?: number | null; height?: number | null };

type ImageTile = {
  /** The picture's place in the list. */
  index: number;
  x: number;
  y: number;
  width: number;
  height: number;
  /** On the last tile: how many pictures are not shown. */
  more?: number;
};

type ImageGridLayout = { width: number; height: number; tiles: ImageTile[] };

const clamp = (value: number, least: number, most: number) => Math.min(most, Math.max(least, value));

function single({ width, height }: Picture, boxWidth: number): ImageGridLayout {
  const known = (width ?? 0) > 0 && (height ?? 0) > 0;
  const aspect = clamp(known ? height! / width! : DEFAULT_ASPECT, MIN_ASPECT, MAX_ASPECT);
  const wanted = (width ?? 0) > 0 ? clamp(width!, Math.round(boxWidth / 2), boxWidth) : boxWidth;
  const tile = Math.min(wanted, Math.round(SINGLE_MAX_HEIGHT / aspect));
  const size = { width: tile, height: Math.round(tile * aspect) };
  return { ...size, tiles: [{ index: 0, x: 0, y: 0, ...size }] };
}

export function imageGrid(images: readonly Picture[], boxWidth = GRID_WIDTH, gap = GRID_GAP): ImageGridLayout {
  const [first] = images;
  if (!first) return { width: 0, height: 0, tiles: [] };
  if (images.length === 1) return single(first, boxWidth);

  const side = Math.floor((boxWidth - gap) / 2);
  const second = side + gap;
  const width = side + second;
  const height = images.length === 2 ? Math.round(side * PAIR_ASPECT) : width;
  const more = images.length - GRID_MAX_TILES;
  const tiles = images.slice(0, GRID_MAX_TILES).map((_, index): ImageTile => ({
    index,
    x: index % 2 === 0 ? 0 : second,
    y: index < 2 ? 0 : second,
    width: images.length === 3 && index === 2 ? width : side,
    height: images.length === 2 ? height : side,
    ...(more > 0 && index === GRID_MAX_TILES - 1 && { more }),
  }));
  return { width, height, tiles };
}
