/*
 * Draws what a player sets or fills in: tick box, switch, text field, list and stepper. A `draw`
 * joins its shapes from back to front and returns them with the room left for words. `field` is
 * the shared ground of `input` and `comboBox`, and `written` their shared text. `stepper` borrows
 * drawings from `buttonParts`, so a change to those buttons changes it too.
 */
import { at, circle, ink, rect, vertical } from "../svg";
import { disc, fill, framed, sign, spread, sunk, traced, white } from "./brush";
import { buttonParts } from "./buttons";
import { all, type Design, ends, type State } from "./part";
import { colours, edges, onPaper } from "./theme";

/**
 * A state missing here falls back to the plain paper colours in `tick`.
 */
const boxes: Partial<Record<State, [ground: string[], edge: string]>> = {
  selected: [["#8CE0C2", "#2F9580"], "#0B3A38"],
  disabled: [["#D8D6CD", "#BAB7AC"], "#7E7B70"],
};

/** A box to tick, in front of its words. */
const tick: Design = {
  size: [52, 52],
  states: ["selected", "disabled"],
  // The label lies outside the box, 18 to its right: at a width of 52 it starts at 70.
  draw({ width, height, state }) {
    const [ground, edge] = boxes[state] ?? [["#EAD9B4", "#FBF1DA"], "#9A7B4A"];
    return {
      drawing:
        framed(0, 0, width, height, 12, fill(ground), edge) +
        (state === "selected" ? sign("tick", width / 2 + 1, height / 2, 46, white) : ""),
      over: all(2),
      label: [width + 18, 0, 220, height],
      text: { size: 36, weight: 400, fill: onPaper.second, align: "left" },
    };
  },
};

/** On when selected: a character stands on the free side. */
const toggle: Design = {
  size: [132, 68],
  states: ["selected", "disabled"],
  draw({ width, height, state }) {
    const isOn = state === "selected";
    const r = height / 2;
    // Middle of the knob: at 132 by 68 it is 98 when on and 34 when off. `inset` keeps the word
    // off that end.
    const x = isOn ? width - r : r;
    const ground = isOn ? vertical("#2A8270", "#4DB394") : vertical("#8F8B80", "#B4B0A4");
    const knob =
      state === "disabled" ? vertical("#D8D6CD", "#BAB7AC") : vertical("#FFFEF8", "#E8D6B0");
    return {
      drawing:
        framed(0, 0, width, height, r, ground) +
        rect(10, 6, width - 20, 10, 5, ink, { opacity: 0.18 }) +
        circle(x, r + 3, r - 6, ink, { opacity: 0.3 }) +
        disc(x, r, r - 6, knob),
      over: all(2),
      inset: isOn ? [12, 0, height, 0] : [height, 0, 12, 0],
      text: { size: 30, weight: 700, fill: white },
    };
  },
};

const fieldEdges: Partial<Record<State, string>> = { focus: edges.focus, disabled: edges.rowDone };

/**
 * The upper sheet begins 5 lower than the one beneath, whose darker strip along the top makes the
 * field look sunk. The edge comes last and runs over both.
 */
const field = (width: number, height: number, state: State): string => {
  const isShut = state === "disabled";
  const paper = isShut ? colours.rowDone : ["#FFFDF6", "#FBF1DC"];
  const edge = fieldEdges[state] ?? edges.field;
  return (
    rect(0, 0, width, height, 24, isShut ? "#D8C7A0" : "#C9AE7C") +
    rect(0, 5, width, height - 5, 24, spread(paper, height - 5, 26)) +
    traced(0, 0, width, height, 24, edge, state === "focus" ? 6 : 4)
  );
};

const written = { size: 38, weight: 400, fill: onPaper.main, align: "left" } as const;

const input: Design = {
  size: [520, 96],
  states: ["focus", "disabled"],
  draw: ({ width, height, state }) => ({
    drawing: field(width, height, state),
    over: all(3),
    inset: [28, 6, 28, 4],
    text: written,
    corners: all(28),
  }),
};

/** Shows the chosen one of a list that opens below; in focus while it is open. */
const comboBox: Design = {
  size: [380, 96],
  states: ["focus", "disabled"],
  // At a width of 380 the knob takes 298 to 364, and the inset of 94 ends the words at 286. The
  // right end of 90 holds the whole knob, so that it keeps its shape when the part is stretched.
  draw({ width, height, state }) {
    const isShut = state === "disabled";
    const knob = isShut ? vertical("#D8D6CD", "#A6A397") : vertical("#FFE58A", "#EFA02A");
    const arrow = state === "focus" ? "up" : "down";
    const [edge, colour] = isShut ? ["#7E7B70", "#F4F2EA"] : ["#6B3406", "#6B3406"];
    return {
      drawing:
        field(width, height, state) +
        framed(width - 82, 14, 66, height - 28, 16, knob, edge) +
        rect(width - 75, 20, 52, 18, 9, white, { opacity: 0.35 }) +
        sign(arrow, width - 49, height / 2 + 1, 54, colour),
      over: all(3),
      inset: [28, 6, 94, 4],
      text: written,
      corners: ends(height, 28, 90),
    };
  },
};

/** What opens below a combo box. */
const dropList: Design = {
  size: [380, 300],
  // The shadow reaches 14 below and 4 to each side, which `over` has to cover.
  draw: ({ width, height }) => ({
    drawing:
      rect(-4, 8, width + 8, height + 6, 28, ink, { opacity: 0.22 }) +
      framed(0, 0, width, height, 24, spread(["#FFFDF6", "#FBF1DC"], height, 30), "#6B3406", 5) +
      traced(9, 9, width - 18, height - 18, 16, "#DCC290", 3),
    over: [4, 3, 4, 14],
    inset: all(16),
    corners: all(30),
  }),
};

/**
 * Less, the number, more. Its ends are drawn as `lessButton` and `moreButton`, which lie over them in
 * their own states.
 */
const stepper: Design = {
  size: [424, 100],
  states: ["disabled"],
  draw(wish) {
    const { width, height, state } = wish;
    const side = height + 16;
    // Makes both ends square, as wide as the stepper is high, and passes its state on to the two
    // buttons. `side` adds 16 as a gap: at 424 by 100 the sunk middle is 192 wide.
    const end = { ...wish, width: height };
    return {
      drawing:
        sunk(side, 4, width - 2 * side, height - 8) +
        buttonParts.lessButton.draw(end).drawing +
        at(width - height, 0, buttonParts.moreButton.draw(end).drawing),
      over: [3, 1, 3, 11],
      inset: [side, 4, side, 4],
      text: { size: 46, weight: 700, fill: state === "disabled" ? onPaper.done : onPaper.main },
      corners: ends(height, side + 28),
    };
  },
};

export const fieldParts = { tick, toggle, input, comboBox, dropList, stepper } satisfies Record<
  string,
  Design
>;
