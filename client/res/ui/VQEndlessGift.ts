import { component, controller, group, list, loader, row, stack, type UI } from "../../../engine";
import {
  card,
  countdown,
  heading,
  icon,
  note,
  onPaper,
  part,
  purchaseButton,
  rewardList,
  sign,
  windowFrame,
} from "./VQCommon";
import { purchaseURL } from "./VQRecharge";

const PACKAGE = "VQEndlessGift";
/** Of a pack, and of the gap between two. */
const [WIDE, GAP] = [426, 72];

/** `m_state`: locked, to be taken, taken. */
export const EndlessPack = component(
  PACKAGE,
  "EndlessPack",
  card(
    {
      width: WIDE,
      height: 350,
      gap: 6,
      padding: [16, 14, 20, 14],
      follows: { m_state: { 1: "new", 2: "done" } },
    },
    {
      head: row({ height: 80, gap: 12 }, { m_icon: icon("", 76), m_name: heading("") }),
      m_rewards: rewardList({ side: 100 }),
      m_btn_buy: purchaseButton({ size: "row", width: 330 }),
      m_state: controller(3),
    },
  ),
);
export type EndlessPack = UI<typeof EndlessPack>;

const link = (place: { left?: number; right?: number }) =>
  part("separator", { width: 8, height: 30, top: 352, ...place });

/**
 * Two packs of the chain. `m_slot`: the one slot that is used, or 2 for both. `m_row`: which way the
 * row runs, or 2 with one pack. `m_link`: the side on which the chain goes on, or 2 at its end.
 */
export const EndlessRow = component(
  PACKAGE,
  "EndlessRow",
  group(
    { width: 2 * WIDE + GAP, height: 374 },
    {
      m_pack0: EndlessPack.with({ left: 0, top: 0 }).shownOn("m_slot", 0, 2),
      m_pack1: EndlessPack.with({ right: 0, top: 0 }).shownOn("m_slot", 1, 2),
      right: sign("right", 68, { centerX: 0, top: 140, color: onPaper.gain }).shownOn("m_row", 0),
      left: sign("left", 68, { centerX: 0, top: 140, color: onPaper.gain }).shownOn("m_row", 1),
      down0: link({ left: WIDE / 2 }).shownOn("m_link", 0),
      down1: link({ right: WIDE / 2 }).shownOn("m_link", 1),
      m_slot: controller(3),
      m_row: controller(3),
      m_link: controller(3),
    },
  ),
);
export type EndlessRow = UI<typeof EndlessRow>;

export const UI_VQEndlessGiftView = component(
  PACKAGE,
  "VQEndlessGiftView",
  windowFrame(
    { title: "连环礼" },
    {
      road: group(
        { width: 924, height: 440 },
        {
          stage: loader(purchaseURL("chain"), { inset: 0 }),
          m_time: countdown("收摊还有{time}", { on: "scene", right: 30, top: 26 }),
        },
      ),
      m_hint: note("拆开一个，下一个就开了。免费的也算"),
      middle: stack(
        { fillX: true, grow: 1 },
        {
          m_list: list(EndlessRow, { width: 936, inset: -6, padding: 6, gap: 16, virtual: true }),
        },
      ),
    },
  ),
);
export type UI_VQEndlessGiftView = UI<typeof UI_VQEndlessGiftView>;
