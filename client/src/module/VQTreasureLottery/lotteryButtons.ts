/** The three buttons that call pets, on the page and under a result. */
import type { OneLottery } from "../../../message/game/TreasureHuntMsg";
import type { UI_VQPetLotteryView } from "../../../res/ui/VQTreasureLottery";
import type { ItemPair, VQGachaGeneralTbl } from "../../tbl";
import { payableCost } from "../VQGacha/payment";

export type LotteryButton = UI_VQPetLotteryView["m_btn_open0"];

export type LotteryRewardArgs = [
  theme: number,
  open: (index: number) => void,
  recover: () => void,
  setCost: (button: LotteryButton, index: number) => void,
  rewards: ItemPair[],
];

/** The last option, whose button tells that it can be afforded. */
const MOST = 2;

export function paintButton(
  button: LotteryButton,
  pool: VQGachaGeneralTbl,
  { freeCount }: OneLottery,
  index: number,
): void {
  const isFree = index === 0 && freeCount > 0;
  const cost = payableCost(pool, index);
  button.title = isFree ? "免费开启" : `招${pool.count[index]}次`;
  button.show(isFree ? null : cost);
  if (isFree) button.m_price.text = `今天还有${freeCount}次`;
  button.m_c1.selectedIndex = button.m_c2.selectedIndex = Number(isFree);
  button.m_red.visible = isFree || (index === MOST && cost[0] !== "GOLD" && button.isEnough);
}
