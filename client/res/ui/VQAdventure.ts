/*
 * Lays out five wayside encounters: a dice roll, a gift, a set of locks, a chest and a choice of
 * three ways. `encounter` builds each one from a fixed scene and two sets of members, one spread
 * in right after the figure and one at the very end, so table pieces are laid over the figure and
 * the foot comes last. Pictures and words left as empty strings are filled in by the code that
 * opens the view. No game rule is decided here: controllers pick what is shown, and transitions
 * describe movements that the driving code starts.
 */
import {
  component,
  controller,
  group,
  itemURL,
  list,
  loader,
  type Members,
  row,
  stack,
  transition,
  type UI,
} from "../../../engine";
import {
  bannerText,
  button,
  buttonRow,
  chip,
  ground,
  headingOnDark,
  icon,
  itemCell,
  labelled,
  noteOnDark,
  paragraph,
  part,
  roundButton,
  screen,
} from "./VQCommon";
import { diceURL } from "./Expedition";
import { steadyPicture } from "./VQCommon/steadyPicture";

const PACKAGE = "VQAdventure";
/** Degrees to each side of the middle within which a lock gives way. */
export const OPEN_HALF = 12;

/**
 * Names are looked up in this package alone. One of them is computed: the dial is
 * `dial${OPEN_HALF}`, which gives "dial12" now, so changing OPEN_HALF also needs a dial picture
 * with the new number in its name.
 */
const lockArt = (name: string): string => itemURL(PACKAGE, name);

/**
 * The wayside with its stone table, who stands behind it, what lies on it, and the words below.
 * `onTable` is about 560 high.
 */
const encounter = <T extends Members, F extends Members>(onTable: T, foot: F) =>
  screen({
    m_bg: steadyPicture("dynamic/ui/uibg/encounter.png"),
    m_who: loader("", { centerX: 0, centerY: -350, width: 716, height: 514, touchable: false }),
    ...onTable,
    words: ground(
      "storyBox",
      {
        centerX: 0,
        bottom: 350,
        width: 1000,
        minHeight: 300,
        padding: [54, 60],
        justify: "center",
      },
      {
        m_desc: paragraph("", { align: "center", fontSize: 42 }),
        m_name: labelled("namePlate", "", { left: 36, top: -46, minWidth: 260, maxWidth: 520 }),
      },
    ),
    m_btn_back: roundButton("back", 104, { left: 36, top: 84 }),
    ...foot,
  });

/**
 * Shared place of the main button, so that it stays put from one encounter to the next. Its 140
 * from the bottom keeps it under the words, whose box starts at 350. Inside `encounter` the
 * parameter of the same name hides this constant.
 */
const foot = { centerX: 0, bottom: 140 };

/**
 * The throw lasts 0.81 seconds: the face rises 120 while turning twice, drops back from 0.5 to
 * 0.8, and then has its rotation set from 720 to 0. Both angles look the same, so the reset is not
 * seen, but without it a second throw would start at 720 and have nothing left to turn. The
 * transition does not change the face; whoever rolls sets the picture.
 */
const Die = component(
  PACKAGE,
  "Die",
  stack(
    { width: 180, height: 180 },
    {
      m_face: loader(diceURL(6), { width: 180, height: 180, pivot: 0.5 }),
      m_t0: transition([
        { target: "m_face", duration: 0.5, to: { rotation: 720, offsetY: -120 }, ease: "cubicOut" },
        {
          target: "m_face",
          at: 0.5,
          duration: 0.3,
          to: { rotation: 720, offsetY: 0 },
          ease: "cubicIn",
        },
        { target: "m_face", at: 0.8, duration: 0.01, to: { rotation: 0, offsetY: 0 } },
      ]),
    },
  ),
);

/** Dice against a sum. */
export const UI_VQAdventure101View = component(
  PACKAGE,
  "VQAdventure101View",
  encounter(
    {
      m_lab_goal: chip("", "gold", { centerX: 0, centerY: 170, height: 70, fontSize: 38 }),
      m_list_dice: list(Die, { layout: "row", scroll: false, gap: 30, centerX: 0, centerY: -40 }),
      m_lab_sum: bannerText("", { centerX: 0, centerY: -700 }),
    },
    { m_btn_roll: button("掷骰子", { size: "main", ...foot }) },
  ),
);
/**
 * The type shares its name with the component, which TypeScript allows because types and values
 * are kept apart; one import serves both. The dice row does not scroll, so the number of dice must
 * fit the screen: three take 3 * 180 + 2 * 30 = 600.
 */
export type UI_VQAdventure101View = UI<typeof UI_VQAdventure101View>;

/** Somebody who has something to tell, and leaves something behind. */
export const UI_VQAdventure102View = component(
  PACKAGE,
  "VQAdventure102View",
  encounter(
    {
      light: part("light", {
        centerX: 0,
        centerY: -50,
        width: 560,
        height: 460,
        alpha: 0.6,
        touchable: false,
      }),
      m_item: icon("", 210, { centerX: 0, centerY: -50 }),
    },
    { m_btn_take: button("收下", { size: "main", ...foot }) },
  ),
);
export type UI_VQAdventure102View = UI<typeof UI_VQAdventure102View>;

/**
 * One lock, with its two answers to an attempt. Success swells the icon to 1.25 and settles it by
 * 0.34 seconds, while the light peaks at 0.2, holds until 0.3 and is gone at 0.7. Failure shakes
 * the icon by -12, 12 and -6 degrees and ends upright. Both finish at the resting scale, angle and
 * alpha, so they can be played again. Neither sets `m_state`, so the open picture appears only
 * when the caller switches it to 1.
 */
const Lock = component(
  PACKAGE,
  "Lock",
  stack(
    { width: 192, height: 246 },
    {
      m_effect: part("light", { width: 360, height: 360, alpha: 0, touchable: false }),
      m_icon: loader(lockArt("lock"), { inset: 0, pivot: 0.5 }).on("m_state", {
        1: { url: lockArt("lockOpen") },
      }),
      /** Shut, open. */
      m_state: controller(2),
      m_success: transition([
        { target: "m_icon", duration: 0.14, to: { scale: 1.25 }, ease: "cubicOut" },
        { target: "m_icon", at: 0.14, duration: 0.2, to: { scale: 1 }, ease: "backOut" },
        { target: "m_effect", duration: 0.2, to: { alpha: 0.8 } },
        { target: "m_effect", at: 0.3, duration: 0.4, to: { alpha: 0 } },
      ]),
      m_failure: transition([
        { target: "m_icon", duration: 0.06, to: { rotation: -12 } },
        { target: "m_icon", at: 0.06, duration: 0.1, to: { rotation: 12 } },
        { target: "m_icon", at: 0.16, duration: 0.1, to: { rotation: -6 } },
        { target: "m_icon", at: 0.26, duration: 0.08, to: { rotation: 0 } },
      ]),
    },
  ),
);

/** Locks that are picked while the hand passes over the green. */
export const UI_VQAdventure103View = component(
  PACKAGE,
  "VQAdventure103View",
  encounter(
    {
      cabinet: loader(lockArt("cabinet"), { centerX: 0, centerY: -335, width: 690, height: 730 }),
      locks: row(
        { centerX: 0, centerY: -560, gap: 50 },
        {
          m_lock0: Lock,
          m_lock1: Lock.shownOn("m_locks", 1, 2),
          m_lock2: Lock.shownOn("m_locks", 2),
        },
      ),
      works: group(
        { centerX: 0, centerY: -130, width: 600, height: 330 },
        {
          m_dial: loader(lockArt(`dial${OPEN_HALF}`), { inset: 0 }),
          m_hand: loader(lockArt("hand"), {
            x: 270,
            y: 30,
            width: 60,
            height: 300,
            pivotX: 0.5,
            pivotY: 0.9,
          }),
        },
      ),
    },
    {
      m_lab_hint: headingOnDark("针走到绿的地方，手要快", { centerX: 0, centerY: 190 }),
      m_btn_open: button("开锁", { size: "main", ...foot }),
      /** Locks shown, less one. */
      m_locks: controller(3),
    },
  ),
);
/**
 * `m_locks` at 0 shows the first lock, at 1 two, at 2 all three, which take 3 * 192 + 2 * 50 = 676
 * of the cabinet's 690. The hand turns about a point at x 270 + 60 * 0.5 = 300 and y 30 + 300 *
 * 0.9 = 300, the middle of the 600 wide dial and 30 above its lower edge. Moving or resizing the
 * hand means working out its pivot again.
 */
export type UI_VQAdventure103View = UI<typeof UI_VQAdventure103View>;

/**
 * The light comes first so that it lies behind the chest. The item cell stands clear on the right:
 * its centre is at 300 and its left edge at 228, while the chest ends at 190.
 */
export const UI_VQAdventureChestView = component(
  PACKAGE,
  "VQAdventureChestView",
  encounter(
    {
      light: part("light", {
        centerX: 0,
        centerY: -110,
        width: 800,
        height: 640,
        alpha: 0.6,
        touchable: false,
      }),
      m_chest: loader("", {
        centerX: 0,
        centerY: -120,
        width: 380,
        height: 320,
      }),
      m_item: itemCell(144).with({ centerX: 300, centerY: -30 }),
    },
    { m_btn_ok: button("打开", { size: "main", ...foot }) },
  ),
);
export type UI_VQAdventureChestView = UI<typeof UI_VQAdventureChestView>;

/** One of three ways to go on. */
export const UI_VQAdventureSelectView = component(
  PACKAGE,
  "VQAdventureSelectView",
  encounter(
    {
      m_icon: loader("", { centerX: 0, centerY: -110, width: 320, height: 320 }),
    },
    {
      choices: buttonRow(
        {
          m_choice0: button("", { kind: "blue", width: 310 }),
          m_choice1: button("", { kind: "blue", width: 310 }),
          m_choice2: button("", { kind: "blue", width: 310 }),
        },
        { ...foot, fillX: false, gap: 24 },
      ),
      m_lab_hint: noteOnDark("", { centerX: 0, bottom: 90 }),
    },
  ),
);
/**
 * There are exactly three choice buttons, so an encounter with fewer must hide the rest. Together
 * they take 3 * 310 + 2 * 24 = 978, and `fillX: false` keeps the row at that width around the
 * middle. The hint sits below them, at 90 from the bottom against their 140.
 */
export type UI_VQAdventureSelectView = UI<typeof UI_VQAdventureSelectView>;
