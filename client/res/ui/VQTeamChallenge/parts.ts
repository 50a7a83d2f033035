/** What the pages of the challenge share: members on their stands, teams, and the bracket's pieces. */
import {
  column,
  component,
  controller,
  group,
  holder,
  row,
  shape,
  stack,
  type UI,
} from "../../../../engine";
import {
  caption,
  chip,
  chosenName,
  nameBelow,
  nameText,
  onDark,
  part,
  playerHead,
  roundButton,
} from "../VQCommon";

export const PACKAGE = "VQTeamChallenge";

/** The jade banner stands at the left, the red one at the right. */
export const sides = { left: "#9BE6CB", right: "#FFB08A" } as const;

/** A member on the ring; an empty place can be tapped to fill it. */
export const HeroItem = component(
  PACKAGE,
  "HeroItem",
  group(
    { width: 300, height: 420 },
    {
      m_figure: holder({ x: 50, y: 20, width: 200, height: 270 }),
      free: stack(
        { x: 60, y: 60, width: 180, height: 230 },
        {
          light: part("light", { inset: 0, touchable: false, alpha: 0.7 }),
          more: roundButton("add", 108).with({ touchable: false }),
        },
      ).shownOn("m_state", 0),
      words: column(
        { x: 0, y: 300, width: 300, gap: 2 },
        {
          m_name: nameText("", { ...chosenName, maxWidth: 290, fontSize: 38 }),
          m_power: caption("", { color: onDark.value }),
        },
      ).shownOn("m_state", 1),
      /** Whether somebody stands there. */
      m_state: controller(2),
    },
  ),
);
export type HeroItem = UI<typeof HeroItem>;

/** The same, small enough for two teams beside each other. */
export const StandItem = component(
  PACKAGE,
  "StandItem",
  column(
    { width: 170, gap: 0 },
    {
      m_figure: holder({ width: 150, height: 200 }),
      m_name: caption("", { ...chosenName, maxWidth: 180, fontSize: 30 }),
      m_power: caption("", { fontSize: 30, color: onDark.value }),
    },
  ),
);
export type StandItem = UI<typeof StandItem>;

/** A member's head. */
export const HeadItem = component(
  PACKAGE,
  "HeadItem",
  column(
    { width: 212, gap: 16 },
    {
      m_head: playerHead(92).with({ wearsTitle: false }),
      m_name: nameBelow("", { ...chosenName, maxWidth: 212, fontSize: 30 }),
    },
  ),
);
export type HeadItem = UI<typeof HeadItem>;

export const nodeSize = { width: 250, height: 116 } as const;
/** Between two columns of cards. */
export const linkSize = { width: 96, line: 19 } as const;

/** A team in the bracket. */
export const NodeItem = component(
  PACKAGE,
  "NodeItem",
  group(
    { ...nodeSize, opaque: true },
    {
      ground: part("strip", { inset: 0 }),
      own: shape("#00000000", {
        inset: 0,
        radius: nodeSize.height / 2,
        lineColor: "#F0BC4E",
        lineWidth: 6,
      }).shownOn("m_own", 1),
      face: column(
        { x: 20, y: 4, width: 92, height: 104, justify: "center", gap: -4 },
        {
          m_head: playerHead(68),
          m_units: caption("", { fontSize: 30, color: onDark.second }),
        },
      ),
      // Twelve letters take three lines.
      m_name: caption("", {
        ...{ x: 114, y: 4, width: 130, height: 108 },
        wrap: true,
        leading: -8,
        fontSize: 30,
        align: "left",
        valign: "middle",
      }),
      won: chip("胜", "gold", { right: 16, top: -32, height: 42, fontSize: 30 }).shownOn(
        "m_result",
        1,
      ),
      lost: shape("#06111A90", { inset: 4, radius: nodeSize.height / 2 - 4 }).shownOn(
        "m_result",
        2,
      ),
      /** Open, won or lost. */
      m_result: controller(3),
      m_own: controller(2),
    },
  ),
);
export type NodeItem = UI<typeof NodeItem>;

const bar = (box: object) => shape("#3C819D", { radius: 6, ...box });

/** Joins two teams to whoever comes out of their match. `m_line` is as high as they are apart. */
export const LinkItem = component(
  PACKAGE,
  "LinkItem",
  group(
    { width: linkSize.width },
    {
      upper: bar({ left: 0, top: 0, width: 46, height: linkSize.line }),
      lower: bar({ left: 0, bottom: 0, width: 46, height: linkSize.line }),
      upright: bar({ left: 28, top: 0, bottom: 0, width: linkSize.line }),
      onward: bar({ left: 36, right: 0, centerY: 0, height: linkSize.line }),
      m_btn_playback: roundButton({ sign: "replay" }, 76, { left: 0, centerY: 0 }).shownOn(
        "m_status",
        2,
      ),
      wait: stack(
        { left: -6, centerY: 0, width: 92, height: 52 },
        {
          ground: shape("#0C1A24", { inset: 0, radius: 20 }),
          m_time: caption("", { fontSize: 30, color: onDark.value }),
        },
      ).shownOn("m_status", 1),
      /** To come, being fought, can be watched, over. */
      m_status: controller(4),
    },
  ),
);
export type LinkItem = UI<typeof LinkItem>;

/** The bracket diagram; its class draws it. */
export const MatchupTree = component(PACKAGE, "VQCSTeamCMatchupTree", group({}, {}));

/** A stage of the finals or of the season over a page. */
export const stageLine = {
  stage: row(
    { centerX: 0, y: 300, gap: 16, padding: [10, 34] },
    {
      ground: part("strip", { inset: 0 }),
      m_txt_season: caption("", { fontSize: 36 }),
      m_txt_stage: caption("", { fontSize: 36, color: onDark.value }),
      m_txt_time: caption("", { fontSize: 34, color: onDark.second }),
    },
  ),
};
