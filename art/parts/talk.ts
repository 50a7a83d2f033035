import { at, ink, outline, path, rect } from "../svg";
import { bitten, fill, framed, line, spread, traced } from "./brush";
import { all, type Design, ends } from "./part";
import { onDark, onPaper, type TextStyle, veils } from "./theme";

const said: TextStyle = { size: 34, weight: 400, fill: onPaper.main, align: "left" };

/** A rounded box; `point` is a part of its outline and leads out of the straight side that it lies on. */
const outlineOf = (width: number, height: number, r: number, left = "", bottom = ""): string =>
  `M${r} 0H${width - r}a${r} ${r} 0 0 1 ${r} ${r}V${height - r}a${r} ${r} 0 0 1 ${-r} ${r}${bottom}H${r}` +
  `a${r} ${r} 0 0 1 ${-r} ${-r}${left}V${r}a${r} ${r} 0 0 1 ${r} ${-r}Z`;

/** A line of chat: others speak at the left, one's own words stand at the right. */
const chatBubble = (face: string, edge: string, isOwn: boolean): Design => ({
  size: [520, 84],
  draw({ width, height }) {
    const shape = outlineOf(width, height, 22, "V50L-20 34L0 26");
    const bubble =
      at(0, 6, path(shape, "#6B4A22", { opacity: 0.25 })) +
      path(shape, face, outline(edge, 4)) +
      line(`M26 9H${width - 26}`, "#FFFFFF", 4, { opacity: 0.9 });
    return {
      drawing: isOwn ? at(width, 0, bubble, { scale: [-1, 1] }) : bubble,
      over: isOwn ? [2, 2, 22, 8] : [22, 2, 2, 8],
      inset: [26, 14, 26, 12],
      text: said,
      corners: [28, 54, 28, 26],
    };
  },
});

/** What the game itself has to say in the chat. */
const chatNotice: Design = {
  size: [560, 56],
  draw: ({ width, height }) => ({
    drawing: framed(0, 0, width, height, 20, "#EBDAB3", "#D3B884", 3),
    over: all(2),
    inset: [24, 4, 24, 4],
    text: { size: 30, weight: 400, fill: onPaper.second },
    corners: all(24),
  }),
};

/** The last words of the chat, above the bottom bar. */
const chatLine: Design = {
  size: [1080, 62],
  draw: ({ width, height }) => ({
    drawing: rect(0, 0, width, height, 0, veils.strip.colour, { opacity: 0.72 }),
    inset: [132, 0, 70, 0],
    text: { size: 32, weight: 400, fill: "#E3EEEC", align: "left" },
    corners: all(4),
  }),
};

/** Over a head in the scene; its point is at the left and stays there. */
const speechBubble: Design = {
  size: [340, 96],
  draw({ width, height }) {
    const shape = outlineOf(width, height, 24, "", `H76L50 ${height + 24}L46 ${height}`);
    return {
      drawing:
        at(0, 6, path(shape, ink, { opacity: 0.28 })) +
        path(shape, spread(["#FFFDF4", "#F3E2BC"], height + 24, 30, 50), outline(ink, 6)) +
        traced(9, 9, width - 18, height - 18, 15, "#DCC290", 3, 0.7),
      over: [3, 3, 3, 33],
      inset: [26, 12, 26, 12],
      text: { size: 34, weight: 700, fill: onPaper.main },
      corners: [82, 30, 30, 30],
    };
  },
};

/** Over what wants attention: a single character. */
const markBubble: Design = {
  size: [100, 68],
  draw({ width, height }) {
    const [middle, foot] = [width / 2, height + 20];
    const shape = outlineOf(
      width,
      height,
      14,
      "",
      `H${middle + 14}L${middle} ${foot}L${middle - 14} ${height}`,
    );
    return {
      drawing: path(shape, fill(["#FFFDF4", "#F3E2BC"]), outline(ink, 6)),
      over: [3, 3, 3, 25],
      text: { size: 58, weight: 700, fill: "#E24A32" },
    };
  },
};

/** What people say in a story. */
const storyBox: Design = {
  size: [1032, 400],
  draw: ({ width, height }) => ({
    drawing:
      rect(0, 12, width, height, 40, ink, { opacity: 0.35 }) +
      framed(0, 0, width, height, 40, spread(["#FFFBEF", "#F6E9CB"], height, 48), ink, 7) +
      traced(14, 14, width - 28, height - 28, 30, "#DCC290", 4),
    over: [4, 4, 4, 12],
    inset: [68, 78, 68, 48],
    text: { size: 44, weight: 700, fill: onPaper.main, align: "left" },
    corners: all(48),
  }),
};

/** A red plaque: who speaks in a story, or the round of a battle. */
const namePlate: Design = {
  size: [300, 92],
  draw: ({ width, height }) => ({
    drawing:
      path(bitten(0, 6, width, height, 22), ink, { opacity: 0.3 }) +
      path(bitten(0, 0, width, height, 22), fill(["#F2694C", "#A62A1A"]), outline(ink, 7)) +
      line(bitten(9, 9, width - 18, height - 18, 18), "#FFCF66", 4),
    over: [4, 4, 4, 7],
    inset: [30, 9, 30, 9],
    text: { size: 50, weight: 700, fill: "#FFFBE0", stroke: { colour: "#5E130C", width: 9 } },
    corners: ends(height, 34),
  }),
};

/** Under the name of what stands in a scene. */
const nameStrip: Design = {
  size: [192, 46],
  draw: ({ width, height }) => ({
    drawing: rect(0, 0, width, height, height / 2, veils.strip.colour, { opacity: 0.8 }),
    inset: [18, 0, 18, 0],
    text: { size: 30, weight: 700, fill: onDark.main },
    corners: ends(height, 24),
  }),
};

export const talkParts = {
  chatOther: chatBubble("#FFFAEB", "#B98F52", false),
  chatOwn: chatBubble("#D5F1E0", "#2F937D", true),
  chatNotice,
  chatLine,
  speechBubble,
  markBubble,
  storyBox,
  namePlate,
  nameStrip,
} satisfies Record<string, Design>;
