import { circle, glow, ink, outline, path, vertical } from "../svg";
import { bitten, disc, fill, framed, line, rivet } from "./brush";
import { all, type Design, ends } from "./part";
import { onDark, qualities, texts } from "./theme";

/**
 * A skill lies on it, its cost at the upper right and its name below. Disabled while there is too
 * little energy for it.
 */
const skillButton: Design = {
  size: [192, 192],
  states: ["pressed", "disabled"],
  draw({ width, state, quality = 5 }) {
    const { light, dark, edge } = qualities[quality];
    const r = width / 2;
    const isReady = state !== "disabled";
    const ring = isReady ? ["#FFF0A8", "#E9A62E", "#8C4F12"] : ["#A9BBC0", "#4D6670"];
    return {
      drawing:
        circle(r, r + 10, r + 3, ink, { opacity: 0.4 }) +
        disc(r, r, r, fill(ring), ink, 6) +
        disc(r, r, r - 12, vertical(dark, edge)) +
        glow(r, r, r - 14, r - 14, light, 0.5) +
        (isReady ? "" : circle(r, r, r - 12, ink, { opacity: 0.5 })) +
        (state === "pressed" ? circle(r, r, r - 12, ink, { opacity: 0.25 }) : ""),
      over: [3, 3, 3, 13],
      inset: all(r * 0.25),
      label: [0, width + 8, width, 44],
      text: {
        size: 38,
        weight: 700,
        fill: isReady ? "#FFF3CE" : "#9DB6BE",
        stroke: { colour: ink, width: 8 },
      },
    };
  },
};

/** Over a skill that rests: `value` is the part of the time that is left. */
const coolDown: Design = {
  size: [168, 168],
  draw({ width, value }) {
    const r = width / 2;
    const angle = 2 * Math.PI * (1 - value);
    const [x, y] = [r + r * Math.sin(angle), r - r * Math.cos(angle)];
    const shade =
      value >= 1
        ? circle(r, r, r, ink, { opacity: 0.66 })
        : path(
            `M${r} ${r}L${x.toFixed(1)} ${y.toFixed(1)}A${r} ${r} 0 ${value > 0.5 ? 1 : 0} 1 ${r} 0Z`,
            ink,
            { opacity: 0.66 },
          );
    return {
      drawing: shade,
      text: { size: 84, weight: 700, fill: "#FFFFFF", stroke: { colour: ink, width: 14 } },
    };
  },
};

/** What a skill costs. */
const costGem: Design = {
  size: [52, 56],
  draw: ({ width, height }) => ({
    drawing: path(
      `M${width / 2} 0L${width} ${height / 2}L${width / 2} ${height}L0 ${height / 2}Z`,
      vertical("#D6FFF2", "#43C4A8"),
      outline("#0B3A38", 5),
    ),
    over: all(3),
    text: { size: 32, weight: 700, fill: "#0B3A38" },
  }),
};

/** Over the board while a boss stands on it. Its fills lie over one another, a colour for each life. */
const bossBar: Design = {
  size: [720, 64],
  draw: ({ width, height }) => ({
    drawing:
      path(bitten(0, 6, width, height, 16), ink, { opacity: 0.35 }) +
      path(bitten(0, 0, width, height, 16), vertical("#B23A28", "#6E160C"), outline(ink, 6)) +
      line(bitten(8, 8, width - 16, height - 16, 12), "#FFCF66", 3) +
      framed(34, 15, width - 68, height - 30, (height - 30) / 2, vertical("#0A1620", "#1E3B4B")) +
      rivet(19, height / 2, 8) +
      rivet(width - 19, height / 2, 8),
    over: [3, 3, 3, 6],
    inset: [38, 19, 38, 19],
    text: texts.number,
    corners: ends(height, 54),
  }),
};

/** One side's name above its bar, beside the portrait; the enemy's is the mirror image. */
const sidePlate = (light: string, dark: string, isEnemy: boolean): Design => ({
  size: [334, 78],
  draw({ width, height }) {
    const slant = isEnemy
      ? `M32 ${height}L0 0H${width}V${height}Z`
      : `M0 0H${width}L${width - 32} ${height}H0Z`;
    const [left, right]: [number, number] = isEnemy ? [28, 68] : [68, 28];
    return {
      drawing: path(slant, vertical(light, dark), outline(ink, 5)),
      over: all(3),
      inset: [left, 44, right, 6],
      label: [left + 8, 2, width - left - right - 16, 40],
      text: { size: 34, weight: 700, fill: onDark.main, align: isEnemy ? "right" : "left" },
      corners: ends(height, 36),
    };
  },
});

export const battleParts = {
  skillButton,
  coolDown,
  costGem,
  bossBar,
  ownPlate: sidePlate("#2F7F74", "#154A4A", false),
  enemyPlate: sidePlate("#A83A28", "#5E1A12", true),
} satisfies Record<string, Design>;
