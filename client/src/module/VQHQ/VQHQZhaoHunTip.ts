/*
 * Fills a panel with the terms of today's summon: the extra item, the bubble limits, and the three
 * prize tiers with their chances and rewards. Without a pool for today it fills in nothing.
 */
import { UI_VQHQZhaoHunTip } from "../../../res/ui/VQHQ/summon";
import { FUIBase } from "../../manager/FGUI";
import { ItemMgr } from "../item/ItemMgr";
import { bubbleLimits } from "./rules/summon";
import { poolOfToday } from "./VQHQ";

const HOUR = 3600;

/** What a summon can bring, with the chances by which the server draws. */
export class VQHQZhaoHunTip extends FUIBase<UI_VQHQZhaoHunTip> {
  static override ui = UI_VQHQZhaoHunTip;

  override onEnable(): void {
    const { ui } = this;
    const pool = poolOfToday();
    if (!pool) return;
    const [most, seconds] = bubbleLimits();
    // With a clear_rate_60 of 60 the text names 59 misses before the certain small prize.
    ui.m_desc.text =
      `每次另送${ItemMgr.getDesc(pool.extra)}。连着${pool.clear_rate_60 - 1}次没有大奖和小奖，下一次必有小奖。` +
      `每次招魂留下一个魂泡，${seconds / HOUR}小时熟一个，最多挂${most}个，里头是魂晶石。`;
    const [big, small, plain] = pool.reward_pool_rate;
    const rows = [
      ["大奖", big, pool.reward_big],
      ["小奖", small, pool.reward_small],
      ["常见", plain, pool.reward],
    ] as const;
    ui.m_list.setData(rows, ([title, rate, rewards], cell) => {
      cell.m_title.text = title;
      // The rate is in hundredths of a percent: 250 shows as 2.5%.
      cell.m_chance.text = `${rate / 100}%`;
      cell.m_rewards.show(rewards);
    });
  }
}
