/*
 * Draws the rows of lists and trees as stretchable pictures. Each `draw` turns a size and a state,
 * and for `row` a quality as well, into a drawing with distances from its own edges, which
 * `measured` in part.ts turns into box, content and slices. `row` takes its colours from a table
 * by state, while the two tree designs compare the state themselves. Shadows are drawn first, so
 * that the framed face covers all but their rim.
 */
import { outline, path, rect, vertical } from "../svg";
import { fill, framed, sign, spread, traced, white } from "./brush";
import { all, type Design, ends, type State } from "./part";
import { colours, edges, onDark, onPaper, qualities, type Quality, texts } from "./theme";

interface Look {
  face: readonly string[];
  edge: string;
  thick: number;
  light: number;
}

/**
 * Stands in for every state that `looks` doesn't list, so a normal and a new row share this face.
 */
const plain: Look = { face: colours.row, edge: edges.row, thick: 4, light: 0.9 };
const pale: Look = { face: colours.rowDone, edge: edges.rowDone, thick: 4, light: 0.35 };

const looks: Partial<Record<State, Look>> = {
  pressed: { ...plain, face: ["#F6E8C8", "#F1DFB6"], light: 0.4 },
  selected: { face: colours.rowSelected, edge: edges.rowSelected, thick: 6, light: 0.9 },
  done: pale,
  disabled: pale,
};

/**
 * New comes before quality: a new row with a quality still gets the gold edge. With neither there
 * is no edge at all.
 */
function ribbonOf(state: State, quality?: Quality): string[] | undefined {
  if (state === "new") return ["#FFD65E", "#E9982A"];
  return quality && [qualities[quality].light, qualities[quality].dark];
}

/**
 * A row of a list or a card of goods. New or open ones have a gold edge at the left, and those with a
 * quality have it in that colour.
 */
const row: Design = {
  size: [924, 190],
  states: ["pressed", "selected", "new", "done", "disabled"],
  draw({ width, height, state, quality }) {
    const { face, edge, thick, light } = looks[state] ?? plain;
    const ribbon = ribbonOf(state, quality);
    // A strip from x 2 to 26, rounded at its outer corners. It lies within the left corner of 32,
    // so it keeps its width when the row is stretched.
    const left = `M2 26Q2 2 26 2V${height - 2}Q2 ${height - 2} 2 ${height - 26}Z`;
    // Also decides the colour of the text. `pale` with 0.35 is below the limit, the pressed look
    // with exactly 0.4 is not, so changing either light can change the text.
    const isPale = light < 0.4;
    return {
      drawing:
        rect(-1, 7, width + 2, height, 26, "#6B4A22", { opacity: 0.25 }) +
        framed(0, 0, width, height, 26, spread(face, height, 32), edge, thick) +
        traced(6, 6, width - 12, height - 12, 20, white, 3, light) +
        (ribbon ? path(left, spread(ribbon, height - 4, 30)) : ""),
      over: [3, 3, 3, 7],
      inset: [38, 20, 22, 20],
      text: isPale ? { ...texts.heading, fill: onPaper.done } : texts.heading,
      corners: all(32),
    };
  },
};

/** The head of a group; selected while it is open. */
const treeRow: Design = {
  size: [520, 96],
  states: ["pressed", "selected"],
  draw({ width, height, state }) {
    const isOpen = state === "selected";
    const face = isOpen ? ["#3F7D97", "#265A74"] : ["#F0DFB8", "#E2CC9C"];
    const colour = isOpen ? "#FFE08A" : onPaper.second;
    // Both vertical corners are half the height, so only the width stretches. The left one of 84
    // holds the arrow and ends where the text begins.
    return {
      drawing:
        rect(-1, 6, width + 2, height, 22, "#6B4A22", { opacity: 0.22 }) +
        framed(0, 0, width, height, 22, vertical(...face), isOpen ? "#0F3042" : edges.field) +
        rect(14, 8, width - 28, 5, 2.5, white, { opacity: isOpen ? 0.25 : 0.55 }) +
        (state === "pressed" ? rect(0, 0, width, height, 22, "#6B4A22", { opacity: 0.15 }) : "") +
        sign(isOpen ? "down" : "right", 46, height / 2, 56, colour),
      over: [3, 2, 3, 6],
      inset: [84, 0, 24, 0],
      text: { ...texts.heading, fill: isOpen ? onDark.main : onPaper.main, align: "left" },
      corners: ends(height, 84, 26),
    };
  },
};

/** One of a group, below its head. */
const treeLeaf: Design = {
  size: [520, 84],
  states: ["selected", "disabled"],
  draw({ width, height, state }) {
    const isChosen = state === "selected";
    const y = height / 2;
    const text = isChosen ? onPaper.main : state === "disabled" ? onPaper.hint : onPaper.second;
    // A disabled leaf is drawn like a normal one, and only its text differs. The diamond is
    // centred at x 56 in both shapes, 22 wide when chosen and otherwise 16, so the mark doesn't
    // shift on selection.
    return {
      drawing: isChosen
        ? framed(26, 4, width - 30, height - 8, 20, fill(colours.rowSelected), edges.rowSelected) +
          path(`M56 ${y - 11}l11 11l-11 11l-11-11Z`, fill(colours.gold), outline("#6B3406", 3))
        : rect(34, height - 3, width - 50, 3, 1.5, colours.sandLine, { opacity: 0.7 }) +
          path(`M56 ${y - 8}l8 8l-8 8l-8-8Z`, "#CDB07A"),
      over: [0, 0, 0, 2],
      inset: [84, 0, 20, 0],
      text: { size: 36, weight: isChosen ? 700 : 400, fill: text, align: "left" },
      corners: ends(height, 84, 26),
    };
  },
};

export const rowParts = { row, treeRow, treeLeaf } satisfies Record<string, Design>;
