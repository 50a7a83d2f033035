/*
 * Draws buttons, medals, tabs and the pages of the bottom bar as SVG text, for the size and state
 * handed to `draw`. A design picks its colours by state, paints from the back to the front, and
 * can return beside the drawing the room it takes outside its box, the inset for its content and
 * the place of its label. Where a face sinks under a press, one `sunk` moves both the drawing and
 * the inset, so the two have to be changed together. Nothing is kept between calls.
 */
import { at, circle, ellipse, ink, outline, path, rect, vertical } from "../svg";
import { disc, fill, framed, line, type PartSign, rivet, shine, sign, white } from "./brush";
import { all, type Design, ends, type Sides, type State } from "./part";
import { buttons, colours, onDark, type TextStyle, texts } from "./theme";

const tapped: State[] = ["pressed", "disabled"];

/**
 * Sizes go in three steps and not in proportion: 120 high gets 44, and 112 and 140 already belong
 * to the larger step.
 */
const textSize = (height: number): number => (height >= 140 ? 52 : height >= 112 ? 44 : 38);

/** A face that stands on its lip and sinks when it is pressed. */
const button = (kind: keyof typeof buttons): Design => ({
  size: [320, 120],
  states: tapped,
  draw({ width, height, state }) {
    // Disabled wins over the kind, so a primary and a danger button look the same once they are
    // shut.
    const look = buttons[state === "disabled" ? "disabled" : kind];
    // Shines and small gaps are drawn for a height of 120 and scaled by this, while outlines keep
    // their thickness.
    const k = height / 120;
    const radius = Math.round(height * 0.27);
    const lip = Math.round(height * 0.095);
    // A pressed face leaves 3 of the lip in sight. At 120 high the lip is 11 and the face 109, so
    // it sinks by 8 and ends at 117.
    const sunk = state === "pressed" ? lip - 3 : 0;
    const face = height - lip;
    const size = textSize(height);
    const light = kind === "plain" ? 0.5 : 0.24;
    // The body under the face gives way by 4 at its top, and its height shrinks by as much, so the
    // foot stays where it is.
    const top = state === "pressed" ? 4 : 0;
    const text: TextStyle = { size, weight: 700, fill: look.text };
    // What is added at the top is taken from the bottom, so content moves with the face and keeps
    // its size: at 120 high 4 and 13 at rest, 12 and 5 when pressed.
    const room: Sides = [radius * 0.6, sunk + 4, radius * 0.6, lip - sunk + 2];
    // A shut button has no shadow, shine or text outline. It is only as high as the face, but
    // keeps the corners and the inset of the others, so the layout does not jump.
    if (state === "disabled")
      return {
        drawing: framed(0, 0, width, face, radius, fill(look.face), look.lip, 3),
        over: [3, 3, 3, 12],
        inset: room,
        text,
        corners: ends(height, Math.ceil(radius + 52 * k), radius + 4),
      };
    // Not every look needs an outline for its text, and the check also lets TypeScript narrow to
    // those that have one. At size 44 the outline is 9 wide.
    if ("stroke" in look) text.stroke = { colour: look.stroke, width: Math.round(size / 5) };
    return {
      drawing:
        rect(-3, 6, width + 6, height + 6, radius + 4, ink, { opacity: 0.28 }) +
        framed(0, top, width, height - top, radius, look.lip, ink, 6) +
        rect(3, sunk + 3, width - 6, face - 6, radius - 3, fill(look.face)) +
        rect(10 * k, sunk + 9 * k, width - 20 * k, face * 0.36, radius - 9 * k, white, {
          opacity: light,
        }) +
        shine(radius * 0.95, sunk + 17 * k, 26 * k, 6.5 * k, 0.95) +
        line(`M${radius} ${sunk + face - 7 * k}H${width - radius}`, look.lip, 5 * k, {
          opacity: 0.35,
        }),
      over: [3, 3, 3, 12],
      inset: room,
      text,
      corners: ends(height, Math.ceil(radius + 52 * k), radius + 4),
    };
  },
});

/**
 * The first two colours shade the face from top to bottom; the third is the rim that shows below
 * it.
 */
const discs = {
  azure: ["#4C8CA6", "#24566F", "#0F2F40"],
  gold: ["#FFE58A", "#EFA02A", "#9A5A10"],
  cinnabar: ["#FF9177", "#C83C28", "#74190E"],
  jade: ["#8CE0C2", "#2F9580", "#12564D"],
  disabled: ["#D8D6CD", "#A6A397", "#7E7B70"],
} as const;

/** A small round button; without a sign of its own it takes any. */
const round = (kind: keyof typeof discs, own?: PartSign): Design => ({
  size: [100, 100],
  states: tapped,
  draw({ width, state }) {
    const r = width / 2;
    const [light, dark, rim] = discs[state === "disabled" ? "disabled" : kind];
    const sunk = state === "pressed" ? 4 : 0;
    // Only the face and its sign move; the rim stays at r + 4. At 100 wide the face's middle goes
    // from 48 to 52, and the inset below follows: 19 above and 23 under at rest, the reverse when
    // pressed.
    const y = r - 2 + sunk;
    return {
      drawing:
        circle(r, r + 8, r + 3, ink, { opacity: 0.3 }) +
        disc(r, r + 4, r, rim, ink, 5) +
        circle(r, y, r - 3, vertical(light, dark)) +
        circle(r, y, r - 8, "none", { stroke: white, "stroke-width": 3, opacity: 0.35 }) +
        (own ? sign(own, r, y, r * 1.15) : ""),
      over: [3, 1, 3, 11],
      inset: [r * 0.42, r * 0.42 - 2 + sunk, r * 0.42, r * 0.42 + 2 - sunk],
    };
  },
});

const metals = {
  gold: ["#FFE9A0", "#D98F25", "#8C4F12"],
  disabled: ["#C4CFD1", "#7F9298", "#4D6670"],
} as const;

/** The base of every entrance icon: a sign lies on it, its caption stands below. */
const medal: Design = {
  size: [112, 112],
  states: tapped,
  // A press only darkens the medal. Nothing sinks, so the inset is the same in all states.
  draw({ width, state }) {
    const r = width / 2;
    const isShut = state === "disabled";
    const ground = isShut
      ? vertical("#70878F", "#3F555E")
      : vertical("#4E93AC", "#1D4A62", "#123247");
    // The label is centred under the medal but wider than it: 192 against 112, so it stands out 40
    // on either side and neighbours need that gap.
    return {
      drawing:
        circle(r, r + 7, r + 2, ink, { opacity: 0.35 }) +
        disc(r, r, r, fill(metals[isShut ? "disabled" : "gold"])) +
        disc(r, r, r - 8, ground, isShut ? "#2F444D" : "#5C330C", 3) +
        ellipse(r, r * 0.58, r * 0.62, r * 0.32, white, { opacity: 0.14 }) +
        (state === "pressed" ? circle(r, r, r - 8, ink, { opacity: 0.3 }) : ""),
      over: [2, 2, 2, 9],
      inset: all(r * 0.25),
      label: [r - 96, width + 4, 192, 36],
      text: texts.caption,
    };
  },
};

/**
 * `rivet` compares its metal with `colours.gold` by identity to choose the edge. The gold plate
 * must therefore pass that very array; an equal copy would get the edge of the duller metal.
 */
const plates = {
  gold: {
    rim: ["#FFF0A8", "#E9A62E", "#9A560F"],
    groove: "#86460A",
    face: ["#FFEE9E", "#FFC43A", "#F09A1C"],
    lip: "#8A4A08",
    rivets: colours.gold,
    stroke: "#7A3C08",
  },
  disabled: {
    rim: ["#E4EAEA", "#9CAFB4", "#56696F"],
    groove: "#66757A",
    face: buttons.disabled.face,
    lip: "#3B4A50",
    rivets: metals.disabled,
    stroke: "#55524A",
  },
} as const;

/** The one great thing to do on the main screen, drawn around its middle with a radius of 158. */
const mainAction: Design = {
  size: [316, 316],
  states: tapped,
  draw({ width, state }) {
    const { rim, groove, face, lip, rivets, stroke } =
      plates[state === "disabled" ? "disabled" : "gold"];
    const r = width / 2;
    // The picture is drawn around 0, 0 in fixed units and scaled as a whole at the end. Inset,
    // label and text lie outside that drawing, so each of them has to be multiplied by this as
    // well.
    const scale = r / 158;
    const sunk = state === "pressed" ? 7 : 0;
    // All that sinks is gathered here, so one shift moves it together. The rivets sit at 143,
    // midway between the groove at 130 and the rim at 156, and start at 22.5 degrees, which keeps
    // the top, the foot and both sides free.
    const plate =
      disc(0, 0, 156, fill(rim), ink, 7) +
      circle(0, 0, 130, groove) +
      circle(0, -2, 123, fill(face)) +
      path("M-112-8A112 112 0 0 1 112-8Q0-58-112-8Z", white, { opacity: 0.3 }) +
      [22.5, 67.5, 112.5, 157.5, 202.5, 247.5, 292.5, 337.5]
        .map((degrees) => (degrees * Math.PI) / 180)
        .map((angle) => rivet(143 * Math.cos(angle), 143 * Math.sin(angle), 10, rivets))
        .join("");
    // Shadow and lip stay in place while the plate drops by 7. Its edge then comes to 163, still
    // short of the lip's 168.
    const drawing =
      circle(0, 18, 162, ink, { opacity: 0.4 }) +
      disc(0, 10, 158, lip, ink, 8) +
      at(0, sunk, plate);
    return {
      drawing: at(r, r, drawing, { scale }),
      over: [4, 4, 4, 24],
      inset: [74 * scale, (43 + sunk) * scale, 74 * scale, (127 - sunk) * scale],
      label: [48 * scale, (186 + sunk) * scale, 220 * scale, 76 * scale],
      text: {
        size: 68 * scale,
        weight: 700,
        fill: "#FFFDF0",
        stroke: { colour: stroke, width: 15 * scale },
        spacing: 4,
      },
    };
  },
};

/**
 * The state at rest has no entry here; `draw` falls back to its own pair of blues.
 */
const deckFaces: Partial<Record<State, string[]>> = {
  pressed: ["#265A74", "#1D4A62"],
  selected: ["#FFE27C", "#F0A024"],
  disabled: ["#5B737E", "#35505C"],
};

/** On the lower deck of a battle: a sign and a word. Selected while what it switches is on. */
const deckButton: Design = {
  size: [236, 106],
  states: ["pressed", "selected", "disabled"],
  draw({ width, height, state }) {
    const isOn = state === "selected";
    const face = deckFaces[state] ?? ["#3F7D97", "#1D4A62"];
    const sunk = state === "pressed" ? 4 : 0;
    // The inset leaves a square of 64 for the sign, from 26 to 90 across, and the word starts at
    // 94. A wider button gives all its added width to the word.
    return {
      drawing:
        rect(0, 8, width, height, 30, ink, { opacity: 0.35 }) +
        framed(0, sunk, width, height, 30, fill(face), ink, 5) +
        rect(8, 8 + sunk, width - 16, 34, 20, white, { opacity: isOn ? 0.35 : 0.14 }),
      over: [3, 3, 3, 8],
      inset: [26, 21 + sunk, width - 90, 21 - sunk],
      label: [94, sunk, width - 112, height],
      text: { size: 40, weight: 700, fill: isOn ? "#6B3406" : onDark.main },
      corners: ends(height, 34),
    };
  },
};

/** One view of a window among two to five. The line below them all is `tabLine`. */
const tab: Design = {
  size: [222, 96],
  states: ["selected", "disabled"],
  draw({ width, height, state }) {
    // The selected tab starts at 0 and the others at 12, so it stands taller. Its path runs 4 past
    // the foot, which keeps the closing edge below the tab's own box.
    if (state === "selected")
      return {
        drawing:
          path(
            `M0 ${height + 4}V24Q0 0 24 0H${width - 24}Q${width} 0 ${width} 24V${height + 4}Z`,
            vertical("#FFE27C", "#FFC23B", "#F2A127"),
            outline("#6B3406", 5),
          ) + rect(10, 8, width - 20, height * 0.36, 14, white, { opacity: 0.35 }),
        over: [3, 3, 3, 6],
        inset: [12, 6, 12, 0],
        text: { size: 42, weight: 700, fill: "#6B3406" },
        corners: ends(height, 28),
      };
    const isShut = state === "disabled";
    return {
      drawing:
        path(
          `M3 ${height + 2}V32Q3 12 24 12H${width - 24}Q${width - 3} 12 ${width - 3} 32V${height + 2}Z`,
          isShut ? vertical("#7C929A", "#586E77") : vertical("#3F7D97", "#265A74"),
          outline("#0F3042", 4),
        ) + rect(12, 19, width - 24, 4, 2, white, { opacity: 0.25 }),
      over: [3, 3, 3, 6],
      inset: [12, 16, 12, 0],
      text: { size: 38, weight: 700, fill: isShut ? "#C9D4D6" : "#D3E8EA" },
      corners: ends(height, 28),
    };
  },
};

const tabLine: Design = {
  size: [924, 8],
  // The corners take 6, a little more than the rounding of 4, so the round ends are not stretched.
  draw: ({ width, height }) => ({
    drawing: rect(0, 0, width, height, 4, "#C9720F"),
    corners: ends(height, 6),
  }),
};

/** A page on the bottom bar: its sign above, its name below. */
const bottomPage: Design = {
  size: [216, 216],
  states: ["selected"],
  draw({ width, height, state }) {
    // A page at rest leaves 100 by 100 for its sign; the selected one below leaves 126 by 126,
    // begins 25 higher and has larger text.
    if (state !== "selected")
      return {
        drawing: "", // the bar itself is enough
        inset: [width / 2 - 50, 28, width / 2 - 50, height - 128],
        label: [8, 130, width - 16, 44],
        text: { size: 36, weight: 700, fill: "#D6E8E8", stroke: { colour: ink, width: 7 } },
      };
    // The selected page stands out of its box: 4 at the sides, 6 at the foot and 14 at the top.
    // With half of the outline's 6 added, that makes the 7 and 17 in `over`.
    const [right, foot] = [width + 4, height + 6];
    return {
      drawing:
        path(
          `M-4 ${foot}V22Q-4-14 32-14H${width - 32}Q${right}-14 ${right} 22V${foot}Z`,
          vertical("#FFE27C", "#F9AE2E", "#C9720F"),
          outline(ink, 6),
        ) +
        line(
          `M8 ${foot}V22Q8-3 34-3H${width - 34}Q${width - 8}-3 ${width - 8} 22V${foot}`,
          "#FFF3BE",
          4,
          { opacity: 0.8 },
        ),
      over: [7, 17, 7, 0],
      inset: [width / 2 - 63, 3, width / 2 - 63, height - 129],
      label: [8, 134, width - 16, 52],
      text: {
        size: 44,
        weight: 700,
        fill: "#FFFDF0",
        stroke: { colour: "#7A3C08", width: 10 },
      },
    };
  },
};

/**
 * `satisfies` checks each entry against `Design` but keeps the exact keys for the type.
 * `roundButton` is the one round button made without a sign.
 */
export const buttonParts = {
  primaryButton: button("primary"),
  secondaryButton: button("secondary"),
  dangerButton: button("danger"),
  plainButton: button("plain"),
  blueButton: button("blue"),
  closeButton: round("cinnabar", "cross"),
  backButton: round("azure", "left"),
  nextButton: round("azure", "right"),
  infoButton: round("azure", "info"),
  addButton: round("jade", "plus"),
  moreButton: round("gold", "plus"),
  lessButton: round("gold", "minus"),
  roundButton: round("azure"),
  medal,
  mainAction,
  deckButton,
  tab,
  tabLine,
  bottomPage,
} satisfies Record<string, Design>;
