/** The buttons that ask for draws, on the page and below a result. */
import type { UI_VQChaosSacrificeView } from "../../../res/ui/VQSacrifice";
import { ItemMgr } from "../item/ItemMgr";
import { type SacrificeCost, VQSacrificeHelper } from "./VQSacrificeHelper";

export type LotteryButton = UI_VQChaosSacrificeView["m_lotteryBtn0"];

interface Buttons {
  m_c1: { selectedIndex: number };
}

type Fill = (cost: SacrificeCost, index: number, kind: number, count: number) => void;

/** Who can pay for a hundred is offered a hundred. */
export function layOutButtons(ui: Buttons, type: number, fill: Fill): void {
  const cost = VQSacrificeHelper.getCost(type);
  if (!cost) return;
  const { PURCHASE_LIMIT_1: many, PURCHASE_LIMIT_2: hundred } = VQSacrificeHelper;
  const { times } = cost;
  fill(cost, 0, 0, 1);
  // With no draws affordable the full number is still asked for, so the button can show its price
  // as lacking. Otherwise the number is capped by what can be paid: a limit of 10 with 7
  // affordable offers 7.
  fill(cost, 1, 1, times === 0 ? many : Math.min(many, times));
  ui.m_c1.selectedIndex = times < hundred ? 1 : 2;
  if (times >= hundred) fill(cost, 2, 1, hundred);
}

export function paintButton(
  button: LotteryButton,
  { key, need, has }: SacrificeCost,
  count: number,
): void {
  // With need 2, has 15 and count 10, the price reads 15/20 and the button is lacking.
  const isEnough = has >= need * count;
  button.title = `祭祀${count}次`;
  button.m_icon.set({ icon: ItemMgr.getItemIcon(key), visible: true });
  button.m_price.text = `${has}/${need * count}`;
  button.m_stock.selectedPage = isEnough ? "enough" : "lacking";
  button.m_c3.selectedIndex = Number(isEnough);
}
