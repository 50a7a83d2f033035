/** The arithmetic of rows, columns, grids, stacks and pins. It reads sizes and moves nothing. */
import { type Align, isPinned, type Placement, sides, type Size, type Spacing } from "./placement";
import { beyondRoot } from "./safeArea";

export interface BoxLayout {
  /** "free": children lie where they are put. "stack": one over the other. */
  layout: "free" | "row" | "column" | "grid" | "stack";
  gap: number;
  /** Between the lines of a grid; `gap` when left out. */
  lineGap: number | undefined;
  padding: Spacing;
  /** Across a row or column; up and down in a stack or a grid's cell. */
  align: Align;
  /** Along a row or column; sideways in a stack; of each line in a grid. */
  justify: "start" | "center" | "end" | "between" | "around" | undefined;
  columns: number;
}

export interface Item {
  readonly placement: Placement;
  /** The room that it wants, at a given width or at its own. */
  wanted(width?: number): Size;
}

export interface Slot extends Size {
  x: number;
  y: number;
}

/** The size of the box, and one slot for each item. */
export interface Plan extends Size {
  slots: Slot[];
}

const SHARE = { start: 0, stretch: 0, between: 0, center: 0.5, around: 0.5, end: 1 };

/** Lays items out in a box. A side that is left open follows the content. */
export function plan(
  box: BoxLayout,
  items: readonly Item[],
  width?: number,
  height?: number,
): Plan {
  const [top, right, bottom, left] = sides(box.padding);
  const inner = planners[box.layout](
    box,
    items.map(withMargin),
    width === undefined ? undefined : Math.max(0, width - left - right),
    height === undefined ? undefined : Math.max(0, height - top - bottom),
  );
  inner.slots.forEach((slot, at) => {
    const margin = sides(items[at].placement.margin);
    slot.x += left + margin[3];
    slot.y += top + margin[0];
    slot.width -= margin[1] + margin[3];
    slot.height -= margin[0] + margin[2];
  });
  return {
    slots: inner.slots,
    width: width ?? inner.width + left + right,
    height: height ?? inner.height + top + bottom,
  };
}

/** The slot of an item outside the flow. An axis without a pin is not a number: it stays as it is. */
export function pin(item: Item, parentWidth: number, parentHeight: number): Slot {
  const place = item.placement;
  if (!isPinned(place) && !place.fillX && !place.fillY) return { x: NaN, y: NaN, ...item.wanted() };
  const edgeX = place.inset ?? (place.fillX ? 0 : undefined);
  const edgeY = place.inset ?? (place.fillY ? 0 : undefined);
  const { left = edgeX, right = edgeX, bleed } = place;
  /** What it takes beyond the root keeps its other edge where it was. */
  let beyond = 0;
  const [top, bottom] = (["top", "bottom"] as const).map((side) => {
    const edge = place[side] ?? edgeY;
    if (edge === undefined || !(bleed === true || bleed === side)) return edge;
    beyond += beyondRoot[side];
    return edge - beyondRoot[side];
  });
  const given = span(left, right, parentWidth);
  const width = given ?? item.wanted().width;
  const height = span(top, bottom, parentHeight) ?? item.wanted(given).height + beyond;
  return {
    x: pinned(left, right, place.centerX, parentWidth - width),
    y: pinned(top, bottom, place.centerY, parentHeight - height),
    width,
    height,
  };
}

type Planner = (box: BoxLayout, items: Item[], width?: number, height?: number) => Plan;

const planners: Record<BoxLayout["layout"], Planner> = {
  free(_box, items, width, height) {
    const slots = items.map((item) => {
      const { fillX, fillY } = item.placement;
      const given = fillX ? width : undefined;
      const size = item.wanted(given);
      return { x: 0, y: 0, width: size.width, height: (fillY ? height : undefined) ?? size.height };
    });
    return { slots, width: most(slots, "width"), height: most(slots, "height") };
  },

  row(box, items, width, height) {
    const shares = items.map(({ placement }) => placement.grow ?? (placement.fillX ? 1 : 0));
    const natural = items.map((item) => item.wanted().width);
    const { lengths, starts, total } = along(box, natural, shares, width);
    const heights = items.map(
      (item, at) => item.wanted(shares[at] ? lengths[at] : undefined).height,
    );
    const across = height ?? Math.max(0, ...heights);
    const slots = items.map(({ placement }, at) => {
      const align = placement.alignSelf ?? box.align;
      const own = stretches(placement.fillY, align, placement.height) ? across : heights[at];
      return { x: starts[at], y: (across - own) * SHARE[align], width: lengths[at], height: own };
    });
    return { slots, width: total, height: across };
  },

  column(box, items, width, height) {
    const across = width ?? Math.max(0, ...items.map((item) => item.wanted().width));
    const sizes = items.map((item) => {
      const { fillX, alignSelf = box.align, width: own } = item.placement;
      return item.wanted(stretches(fillX, alignSelf, own) ? across : undefined);
    });
    const shares = items.map(({ placement }) => placement.grow ?? (placement.fillY ? 1 : 0));
    const natural = sizes.map((size) => size.height);
    const { lengths, starts, total } = along(box, natural, shares, height);
    const slots = items.map(({ placement }, at) => ({
      x: (across - sizes[at].width) * SHARE[placement.alignSelf ?? box.align],
      y: starts[at],
      width: sizes[at].width,
      height: lengths[at],
    }));
    return { slots, width: across, height: total };
  },

  stack(box, items, width, height) {
    const wide = width ?? Math.max(0, ...items.map((item) => item.wanted().width));
    const sizes = items.map((item) => item.wanted(item.placement.fillX ? wide : undefined));
    const high = height ?? most(sizes, "height");
    const slots = items.map(({ placement }, at) => {
      const align = placement.alignSelf ?? box.align;
      const own = stretches(placement.fillY, align, placement.height) ? high : sizes[at].height;
      const x = (wide - sizes[at].width) * SHARE[box.justify ?? "center"];
      return { x, y: (high - own) * SHARE[align], width: sizes[at].width, height: own };
    });
    return { slots, width: wide, height: high };
  },

  /** Cells of one width: the widest item's, or an even part of the box when an item fills. */
  grid(box, items, width) {
    const gaps = box.gap * (box.columns - 1);
    const fills = width !== undefined && items.some((item) => item.placement.fillX);
    const cell = fills
      ? (width - gaps) / box.columns
      : Math.max(0, ...items.map((item) => item.wanted().width));
    const wide = width ?? cell * box.columns + gaps;
    const lineGap = box.lineGap ?? box.gap;
    const spread = box.justify === "between" || box.justify === "around";
    const slots: Slot[] = [];
    let y = 0;
    for (let first = 0; first < items.length; first += box.columns) {
      const line = items.slice(first, first + box.columns);
      const sizes = line.map((item) => item.wanted(item.placement.fillX ? cell : undefined));
      const cells = Array.from({ length: spread ? box.columns : line.length }, () => cell);
      const { starts } = along(box, cells, [], wide);
      const high = most(sizes, "height");
      sizes.forEach((size, at) => {
        const x = starts[at] + (cell - size.width) / 2;
        slots.push({ x, y: y + (high - size.height) * SHARE[box.align], ...size });
      });
      y += high + lineGap;
    }
    return { slots, width: wide, height: Math.max(0, y - lineGap) };
  },
};

/** Lengths and starts along a row or column. Growing items share what the others leave. */
function along(box: BoxLayout, natural: number[], shares: number[], room: number | undefined) {
  let taken = box.gap * Math.max(0, natural.length - 1);
  let allShares = 0;
  let perShare = 0;
  natural.forEach((length, at) => {
    if (!shares[at]) taken += length;
    else {
      allShares += shares[at];
      perShare = Math.max(perShare, length / shares[at]);
    }
  });
  const total = room ?? taken + perShare * allShares;
  if (allShares > 0) perShare = Math.max(0, total - taken) / allShares;
  const spare = total - taken - perShare * allShares;

  let gap = box.gap;
  let next = spare * SHARE[box.justify ?? "start"];
  if (box.justify === "between" && natural.length > 1) gap += spare / (natural.length - 1);
  if (box.justify === "around") {
    gap += spare / natural.length;
    next /= natural.length;
  }
  const lengths = natural.map((length, at) => (shares[at] ? shares[at] * perShare : length));
  const starts = lengths.map((length) => {
    const start = next;
    next += length + gap;
    return start;
  });
  return { lengths, starts, total };
}

/** A box that stretches its items leaves those alone that have a size of their own. */
function stretches(fills: boolean | undefined, align: Align, own: number | undefined): boolean {
  return fills === true || (align === "stretch" && own === undefined);
}

function withMargin(item: Item): Item {
  if (!item.placement.margin) return item;
  const [top, right, bottom, left] = sides(item.placement.margin);
  return {
    placement: item.placement,
    wanted(width) {
      const size = item.wanted(width === undefined ? undefined : width - left - right);
      return { width: size.width + left + right, height: size.height + top + bottom };
    },
  };
}

function most(sizes: readonly Size[], side: keyof Size): number {
  return sizes.reduce((largest, size) => Math.max(largest, size[side]), 0);
}

function span(start: number | undefined, end: number | undefined, room: number) {
  return start === undefined || end === undefined ? undefined : Math.max(0, room - start - end);
}

function pinned(
  start: number | undefined,
  end: number | undefined,
  centre: number | undefined,
  spare: number,
): number {
  if (centre !== undefined) return spare / 2 + centre;
  return start ?? (end === undefined ? NaN : spare - end);
}
