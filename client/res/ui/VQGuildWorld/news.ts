/** What opens over the map when something has come: a level, a mode, loot, a place for the tent. */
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
  transition,
  type UI,
} from "../../../../engine";
import {
  button,
  ground,
  growthLine,
  headingOnDark,
  nameText,
  onDark,
  paragraph,
  part,
  paragraphOnDark,
  rewardList,
  screen,
  sign,
  tipFrame,
} from "../VQCommon";
import { celebration } from "../VQCommon/showcase";

const PACKAGE = "VQGuildWorld";

/**
 * The three arguments of `celebration` are the title, what is shown as the picture, and what
 * stands below it. The old level is kept in the second colour and the new one set at 84, so that
 * the eye ends on the new. `m_list` does not scroll: its ground has to grow with the number of
 * gains.
 */
export const UI_VQGuildWorldRaderUp = component(
  PACKAGE,
  "VQGuildWorldRaderUp",
  celebration(
    "雷达升级",
    { sign: sign("radar", 360) },
    {
      levels: row(
        { gap: 30 },
        {
          m_lab_old: nameText("", { color: onDark.second }),
          arrow: sign("right", 70, { color: onDark.value }),
          m_lab_new: nameText("", { fontSize: 84, color: onDark.value }),
        },
      ),
      gains: ground(
        "storyBox",
        { fillX: true, padding: [30, 60], gap: 14 },
        { m_list: list(growthLine(), { fillX: true, gap: 8, scroll: false }) },
      ),
      m_btn_up: button("听听更远的", { size: "pair" }),
    },
  ),
);
/**
 * The type bears the same name as the value, which TypeScript allows because the two live in
 * separate spaces. It is read off the value, so a member renamed above is renamed here as well,
 * and code that still uses the old name fails to compile.
 */
export type UI_VQGuildWorldRaderUp = UI<typeof UI_VQGuildWorldRaderUp>;

/** The guild's castle has a new level, and every member his share. */
export const UI_VQGuildLvupView = component(
  PACKAGE,
  "VQGuildLvupView",
  celebration(
    "探宝团升级了",
    { m_spine: holder({ centerX: 0, centerY: 190, width: 0, height: 0 }) },
    {
      m_lab_level: nameText("升到{level}级", { fontSize: 72, color: onDark.value }),
      words: ground(
        "storyBox",
        { fillX: true, padding: [30, 60] },
        {
          lines: column(
            { fillX: true, gap: 24 },
            { m_lab_desc: paragraph("", { fillX: true }), m_rewards: rewardList() },
          ),
        },
      ),
      m_btn_get: button("收下", { size: "main" }),
    },
  ),
);
/**
 * In an instance `m_spine` is a holder without width or height, a mere point from which the figure
 * is hung. `m_lab_level` has a slot for the number: with 5 in `{level}` it reads 升到5级.
 */
export type UI_VQGuildLvupView = UI<typeof UI_VQGuildLvupView>;

/**
 * The picture is 40 smaller than its frame each way (790 to 750, 430 to 390), so centred on it, a
 * rim of 20 stays visible. The two must be resized together. Unlike the two views above, this one
 * declares no button among its members.
 */
export const UI_VQGuildWorldFuncHotView = component(
  PACKAGE,
  "VQGuildWorldFuncHotView",
  celebration(
    "这里能玩了",
    {
      frame: part("storyBox", { width: 790, height: 430 }),
      m_icon: loader("", { width: 750, height: 390, fill: "cover" }),
    },
    {
      m_lab_name: nameText("", { fontSize: 72, color: onDark.value }),
      words: ground("storyBox", { fillX: true, padding: [30, 60] }, { m_lab_desc: paragraph("") }),
    },
  ),
);
export type UI_VQGuildWorldFuncHotView = UI<typeof UI_VQGuildWorldFuncHotView>;

/** Where the new member's tent is to stand. */
export const UI_VQGuildWorldCreatView = component(
  PACKAGE,
  "VQGuildWorldCreatView",
  screen({
    m_img_mask: holder({ inset: 0, opaque: true }),
    m_box: tipFrame(
      { centerX: 0, bottom: 400, width: 700 },
      { sign: sign("camp", 84), m_lab_name: headingOnDark("帐篷扎哪儿？", { grow: 1 }) },
      {
        m_lab_desc: paragraphOnDark("团里给你留了块地，背风，离锅也近。以后想搬，点空地就行。"),
        m_btn_ok: button("就扎这儿", { size: "middle", fillX: true }),
      },
    ),
  }),
);
/**
 * `m_img_mask` is listed before `m_box`, so the box lies over it and `m_btn_ok` can still be
 * reached while the mask covers the rest of the screen.
 */
export type UI_VQGuildWorldCreatView = UI<typeof UI_VQGuildWorldCreatView>;

/** Night falls for a moment while the camera moves away. */
export const UI_VqGuildGuideChangeView = component(
  PACKAGE,
  "VqGuildGuideChangeView",
  screen({
    m_mask: group(
      { inset: 0, opaque: true },
      {
        night: shape("#06111A", { inset: -200 }),
        tent: sign("camp", 240, { centerX: 0, centerY: -60 }),
        words: headingOnDark("往后退两步，看看邻居", { centerX: 0, centerY: 130 }),
      },
    ),
    m_c1: controller(2),
    m_t0: transition(
      [
        { target: "m_mask", duration: 0.4, from: { alpha: 0 } },
        { target: "m_mask", at: 0.9, duration: 0.5, to: { alpha: 0 } },
      ],
      { autoPlay: true },
    ),
  }),
);
/**
 * `m_t0` starts by itself. The mask fades in until 0.4, stands full until 0.9 and has faded out at
 * 1.4, so the camera has only the half second between 0.4 and 0.9 to move unseen. A longer move
 * needs a later `at` for the second step.
 */
export type UI_VqGuildGuideChangeView = UI<typeof UI_VqGuildGuideChangeView>;
