/** The idols of each land, in the niches of their cliff. */
import {
  column,
  component,
  controller,
  group,
  holder,
  list,
  loader,
  row,
  shape,
  stack,
  transition,
  type UI,
  UIButton,
} from "../../../../engine";
import {
  bodyOnDark,
  button,
  caption,
  chip,
  heading,
  note,
  noteOnDark,
  onDark,
  part,
  plaque,
  progressBar,
  reddot,
} from "../VQCommon";
import { deck, standScreen } from "../VQEquip/frames";
import { PACKAGE } from "./marks";

/** A land in the row over its idols, or over its dragon vein. */
export const IdolLand = component(
  PACKAGE,
  "IdolLand",
  group(
    { width: 250, height: 190, opaque: true },
    {
      frame: part("inset", { inset: 0 }),
      m_icon: loader("", { x: 10, y: 10, width: 230, height: 122, fill: "cover" }),
      foot: row(
        { x: 10, y: 132, width: 230, height: 50, justify: "between", padding: [0, 10] },
        { m_name: heading("", { fontSize: 32 }), m_progress: note("", { fontSize: 30 }) },
      ),
      ring: part("guideRing", { inset: -4 }).shownOn("m_button", "selected"),
      m_new: chip("新", "red", { x: 4, y: 4 }),
      m_red: reddot(),
      m_button: controller("up", "selected"),
    },
  ),
  UIButton,
);
/**
 * The ring reaches 4 beyond the frame on each side. The list leaves 8 above, 6 at the ends and 14
 * between lands, so the ring never touches a neighbour.
 */
export type IdolLand = UI<typeof IdolLand>;

/** `m_state`: 0 asleep, 1 awake with a gift, 2 awake. */
const IdolCell = component(
  PACKAGE,
  "IdolCell",
  group(
    { width: 470, height: 650, opaque: true, pivot: 0.5 },
    {
      niche: loader("dynamic/ui/idol/niche.png", { x: 19, y: 0, width: 432, height: 540 }).on(
        "m_state",
        {
          1: { url: "dynamic/ui/idol/niche_lit.png" },
          2: { url: "dynamic/ui/idol/niche_lit.png" },
        },
      ),
      glow: part("light", { x: 45, y: 80, width: 380, height: 380, quality: 5 }).shownOn(
        "m_state",
        1,
        2,
      ),
      m_idol: loader("", { x: 79, y: 104, width: 312, height: 377 }),
      m_name: plaque("", { centerX: 0, y: 486, minWidth: 320, height: 96 }),
      m_gift: chip("有礼", "gold", { centerX: 0, y: 26 }).shownOn("m_state", 1),
      m_gain: caption("", { centerX: 0, y: 590, maxWidth: 466 }),
      m_red: reddot("dot", 88),
      m_state: controller(3),
      m_in: transition([
        { target: "niche", duration: 0.3, from: { offsetY: 60, alpha: 0 }, ease: "backOut" },
        { target: "m_idol", duration: 0.4, from: { offsetY: 90, alpha: 0 }, ease: "backOut" },
      ]),
      m_hop: transition([
        { target: "m_idol", duration: 0.2, to: { offsetY: -60 }, ease: "quadOut" },
        { target: "m_idol", at: 0.2, duration: 0.2, to: { offsetY: 0 }, ease: "quadIn" },
      ]),
      /** Without an end. */
      m_idle: transition(
        [
          { target: "m_idol", duration: 1.4, to: { offsetY: -7 }, ease: "sineInOut" },
          { target: "m_idol", at: 1.4, duration: 1.4, from: { offsetY: -7 }, ease: "sineInOut" },
        ],
        { repeat: -1 },
      ),
    },
  ),
  UIButton,
);
/**
 * States 1 and 2 share the lit niche and the glow; only the gift chip tells them apart. The three
 * transitions all move m_idol by offsetY, so stop m_idle before playing m_in or m_hop, or they
 * pull against each other. m_hop goes up 60 in 0.2 seconds and is back at 0 after 0.4. One round
 * of m_idle takes 2.8 seconds, and it has no autoPlay, so code has to start it.
 */
export type IdolCell = UI<typeof IdolCell>;

/**
 * A loose light for code to place. It takes no touches, so it can pass over idols and buttons
 * without stopping a tap, and its pivot in the middle keeps it centred when it is scaled.
 */
export const IdolLight = component(
  PACKAGE,
  "IdolLight",
  group(
    { width: 160, height: 160, pivot: 0.5, touchable: false },
    { light: part("light", { inset: 0, quality: 5 }) },
  ),
);

/**
 * Two cells of 470 and the gap of 50 make 990, which just fits the list's 1000; a wider cell or
 * gap would break the pair. The lands end at 394, the progress strip runs from 410 to 560 and the
 * idols begin at 580, so a change of one height moves those below. The reward box keeps its state
 * in its own m_c1, with the glow on 1 and the tick on 2.
 */
export const UI_VQGodIdolMainView = component(
  PACKAGE,
  "VQGodIdolMainView",
  standScreen("神像", "dynamic/ui/uibg/idol-cliff.jpg", {
    m_lands: list(IdolLand, {
      layout: "row",
      left: 30,
      right: 30,
      top: 184,
      height: 210,
      gap: 14,
      padding: [8, 6],
      virtual: true,
    }),
    progress: row(
      { left: 40, right: 40, top: 410, height: 150, gap: 20 },
      {
        strip: shape("#08151EB3", { inset: 0, radius: 30 }),
        words: column(
          { grow: 1, gap: 10, align: "start", padding: [0, 0, 0, 30] },
          {
            m_share: bodyOnDark("", { color: onDark.value }),
            m_bar: progressBar("gold", { width: 700, height: 34, titleType: "none" }),
            m_note: noteOnDark(""),
          },
        ),
        /** `m_box`: 0 not yet, 1 to be claimed, 2 claimed. */
        m_rewardBox: component(
          PACKAGE,
          "RewardBox",
          stack(
            { width: 180, height: 150, opaque: true },
            {
              glow: part("light", { inset: -20, quality: 5 }).shownOn("m_c1", 1),
              m_container: holder({ x: 0, y: 0, width: 180, height: 140 }),
              tick: part("cellCover", { width: 90, height: 90, state: "done" }).shownOn("m_c1", 2),
              m_red: reddot(),
              m_c1: controller(3),
            },
          ),
          UIButton,
        ),
      },
    ),
    m_idols: list(IdolCell, {
      layout: "flow",
      columns: 2,
      centerX: 0,
      width: 1000,
      top: 580,
      bottom: 190,
      gap: 50,
      lineGap: 20,
      padding: [10, 0],
    }),
    m_deck: deck({
      hint: noteOnDark("做完支线里的供奉，神像就会醒", { grow: 1 }),
      m_btn_new: button("下一尊有礼的", { size: "middle" }),
    }),
    m_gain: transition([
      { target: "m_bar", duration: 0.3, from: { scale: 1.08 }, ease: "backOut" },
      { target: "m_share", duration: 0.35, from: { scale: 1.4 }, ease: "backOut" },
    ]),
  }),
);
/**
 * m_gain starts the bar at 1.08 and the share at 1.4 of their size and lets both settle back, so
 * set the new share and bar value before playing it. It reaches both by name although they lie two
 * containers deep; renaming either means changing the transition too.
 */
export type UI_VQGodIdolMainView = UI<typeof UI_VQGodIdolMainView>;
