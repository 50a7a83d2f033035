import { ink, outline, path, rect } from "../svg";
import { bitten, fading, fill, line, traced, white } from "./brush";
import { all, type Design, ends } from "./part";
import { fret } from "./patterns";
import { colours, onDark, texts, veils } from "./theme";

/** A bitten plaque with a gold line: names of places and pets. */
const plaque: Design = {
  size: [480, 128],
  draw: ({ width, height }) => ({
    drawing:
      path(bitten(0, 7, width, height, 24), ink, { opacity: 0.35 }) +
      path(bitten(0, 0, width, height, 24), fill(colours.plaque), outline(ink, 7)) +
      line(bitten(11, 11, width - 22, height - 22, 20), colours.goldLine, 4) +
      line(`M42 20H${width - 42}`, white, 4, { opacity: 0.22 }),
    over: [4, 4, 4, 7],
    inset: [34, 12, 34, 12],
    // Of a low one the gold lines would run through larger words.
    text: { ...texts.name, size: Math.min(texts.name.size, Math.round(height * 0.52)) },
    corners: ends(height, 44),
  }),
};

/** The same in the dark, for the task and the chapter over a scene. */
const taskLine: Design = {
  size: [740, 92],
  states: ["done"],
  draw({ width, height, state }) {
    const isDone = state === "done";
    return {
      drawing:
        path(bitten(0, 0, width, height, 20), isDone ? "#5A3A08" : veils.strip.colour, {
          opacity: 0.82,
        }) +
        line(bitten(6, 6, width - 12, height - 12, 16), isDone ? "#FFE08A" : colours.goldLine, 3, {
          opacity: isDone ? 1 : 0.7,
        }),
      inset: [110, 8, 32, 8],
      text: { size: 36, weight: 700, fill: "#FFF3CE", align: "left" },
      corners: all(28),
    };
  },
};

const strip = (opacity: number): Design => ({
  size: [330, 64],
  draw: ({ width, height }) => ({
    drawing:
      rect(0, 0, width, height, height / 2, veils.strip.colour, { opacity }) +
      traced(2, 2, width - 4, height - 4, height / 2 - 2, "#A9D3D8", 2.5, 0.28),
    inset: [24, 0, 24, 0],
    text: { size: 34, weight: 700, fill: onDark.main },
    corners: ends(height, Math.ceil(height / 2) + 2),
  }),
});

/** A message that passes. */
const toast: Design = {
  size: [640, 64],
  draw: ({ width, height }) => ({
    drawing: rect(0, 0, width, height, 0, fading(veils.strip.colour, width, 120, 0.9)),
    inset: [90, 0, 90, 0],
    text: { size: 34, weight: 700, fill: "#FFE9A0" },
    corners: ends(height, 120),
  }),
};

/** The lower part of a battle: skills lie on it. */
const deck: Design = {
  size: [1080, 560],
  draw: ({ width, height }) => ({
    drawing: ground(width, height, colours.deck, 16),
    over: [0, 4, 0, 0],
    inset: [36, 50, 36, 40],
  }),
};

/** The foot of a screen, with a line at each of `edges`: shares of its width. */
const footBar = (...edges: number[]): Design => ({
  size: [1080, 216],
  draw: ({ width, height }) => ({
    drawing:
      ground(width, height, ["#2B637D", "#143C52", "#0D2A3B"], 14) +
      edges.map((at) => line(`M${width * at} 50V${height - 46}`, "#0A2230", 4)).join(""),
    over: [0, 4, 0, 0],
  }),
});

const ground = (width: number, height: number, palette: readonly string[], top: number): string =>
  rect(0, 0, width, height, 0, fill(palette)) +
  rect(0, -4, width, 5, 0, ink) +
  rect(0, 1, width, 5, 0, "#E9B64A") +
  line(fret(6, top, width - 12, 20), "#8FC0C4", 3, { opacity: 0.28 });

interface Band {
  cloth: [middle: string, ends: string];
  thread: string;
  text: readonly string[];
  stroke: string;
}

/** Across the whole screen, fading at both ends. */
const banner = ({ cloth: [middle, end], thread, text, stroke }: Band): Design => ({
  size: [1080, 160],
  draw({ width, height }) {
    const [hem, y] = [fading(thread, width, 220), height / 2];
    const gem = (x: number) =>
      path(`M${x} ${y - 17}l17 17l-17 17l-17-17Z`, thread, outline(stroke, 5)) +
      path(`M${x - 34} ${y - 8}l8 8l-8 8l-8-8ZM${x + 34} ${y - 8}l8 8l-8 8l-8-8Z`, thread);
    return {
      drawing:
        rect(0, 0, width, height, 0, fading(middle, width, 220, 1, end)) +
        rect(0, 13, width, height * 0.36, 0, fading(thread, width, 250, 0.13)) +
        rect(0, 8, width, 5, 0, hem) +
        rect(0, height - 13, width, 5, 0, hem) +
        gem(190) +
        gem(width - 190),
      inset: [270, 14, 270, 14],
      text: { ...texts.banner, fill: text, stroke: { colour: stroke, width: 20 } },
      corners: ends(height, 270),
    };
  },
});

export const sceneParts = {
  plaque,
  taskLine,
  /** A dark pill over the scene. */
  strip: strip(veils.strip.alpha),
  /** The same over a map, whose names pass beneath it unseen. */
  mapStrip: strip(1),
  toast,
  deck,
  bottomBar: footBar(),
  /** Five pages side by side. */
  pagesBar: footBar(0.2, 0.4, 0.6, 0.8),
  rewardBanner: banner({
    cloth: ["#B8301F", "#A62A1A"],
    thread: "#FFCF66",
    text: texts.banner.fill,
    stroke: "#5E130C",
  }),
  winBanner: banner({
    cloth: ["#EE9A24", "#C2401C"],
    thread: "#FFF3BE",
    text: ["#FFFFFF", "#FFF3BE"],
    stroke: "#7A2213",
  }),
  loseBanner: banner({
    cloth: ["#33495A", "#22384A"],
    thread: "#A9C4C9",
    text: ["#FBFEFE", "#A9BBC4"],
    stroke: "#101F2B",
  }),
} satisfies Record<string, Design>;
