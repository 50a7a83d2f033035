/** What the windows of idling and quick exploration share. */
import {
  type Common,
  component,
  controller,
  group,
  holder,
  type Members,
  row,
  stack,
  transition,
  type UI,
  UIButton,
  loader,
} from "../../../../engine";
import type { VQButtonBonus } from "../../../src/module/VQMain/view/VQButtonBonus";
import { chip, heading, lines, note, part, sign, TabMiddle } from "../VQCommon";
import { PACKAGE } from "./drawings";

export const UI_Tab_0 = component(PACKAGE, "Tab_0", stack({ m_tab: TabMiddle }));

/** What a month card adds. `m_c1`: 1 while the player holds it. */
export const UI_ButtonMonus = component(
  PACKAGE,
  "ButtonMonus",
  row(
    { width: 454, height: 124, gap: 10, padding: [0, 18, 0, 26] },
    {
      paper: part("row", { inset: 0 }).on("m_c1", { 1: { state: "selected" } }),
      card: sign("monthlyCard", 72, { pivot: 0.5 }),
      words: lines({ m_title: heading("", { fontSize: 34 }), m_desc: note("", { fontSize: 30 }) }),
      held: chip("生效中", "jade", { right: 10, top: -14 }).shownOn("m_c1", 1),
      offered: chip("去激活", "red", { right: 10, top: -14 }).shownOn("m_c1", 0),
      m_c1: controller(2),
      m_t0: transition([{ target: "card", duration: 0.3, from: { scale: 1.4 }, ease: "backOut" }]),
    },
  ),
  UIButton,
);

export const monthCards = () =>
  row(
    { gap: 16, margin: [12, 0, 0, 0] },
    {
      m_btn_month0: UI_ButtonMonus.as<VQButtonBonus>(),
      m_btn_month1: UI_ButtonMonus.as<VQButtonBonus>(),
    },
  );

export const stageURL = (name: string): string => `dynamic/ui/idle/${name}.png`;

/** A drawn place at the head of a window, with `members` standing in it. */
export const stage = <D extends Members>(name: string, members: D, options?: Common) =>
  group(
    { width: 924, height: 440, ...options },
    { m_stage: loader(name && stageURL(name), { inset: 0 }), ...members },
  );

/** The place of a figure's feet on a stage, so far from its middle. */
export const standing = (centerX: number) =>
  holder({ centerX, bottom: 36, width: 200, height: 260, touchable: false });

/** What lies under those feet. */
export const shadow = (centerX: number, place: Common = { bottom: 11 }) =>
  loader("dynamic/figure/shadow.png", { centerX, width: 190, height: 50, ...place });

export type Standing = UI<ReturnType<typeof standing>>;
