/*
 * Counts the red dots for the lamp, plate and summon tabs from the player's soul data. The events
 * listed as triggers are changes that can turn a dot on or off; the ripening of a bubble comes
 * with time alone, so realRefresh also sets a timer for that.
 */
import { timer } from "../../../../engine/core";
import { FunctionOpenType } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { VQHQ2Tbl } from "../../tbl";
import { ServerTime } from "../../utils/ServerTime";
import { redIf } from "../VQReddot/ReddotType";
import { VQReddotConst as names } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";
import { summonCost } from "./rules/summon";
import { COLOURS } from "./rules/props";
import { canFireRise, hasLampNews, hasPlateNews, paysForStage, poolOfToday } from "./VQHQ";

/**
 * A lamp that can rise, be lit or pays for a stage, a full ring of the fire, a plate to fill or to
 * raise, a summon that is paid for, a ripe bubble.
 */
export class VQHQRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.Horcrux;
  protected override readonly triggers = [
    EventName.UPDATE_BAG,
    EventName.CURRENCY_NUM_CHANGED,
    EventName.VQ_HQ_HL_FIGHT,
    EventName.VQ_HQ_HL_LV_UP,
    EventName.VQ_HQ_STAGES_CHANGE,
    EventName.VQ_HQ_HS_UP,
    EventName.VQ_HQ_HS_DOWN,
    EventName.VQ_HQ_HP_LV_UP,
    EventName.VQ_HQ_NEW_HS_IN_BAG,
    EventName.VQ_HQ_LOTTERY,
    EventName.VQ_HQ_LOTTERY_GET,
    EventName.SERVER_TIME_UPDATE,
  ];
  protected override readonly countsLater = true;

  override realRefresh(): void {
    const { curId, paoArr } = DC.selfVo.vq_horcruxData;
    const lamps = VQHQ2Tbl.getAllCfg();
    // A player without a current lamp gets the lamp dot whatever else holds.
    const isDark = !curId;
    this.setCount(
      names.horcruxLamp,
      isDark || canFireRise() || lamps.some(({ id }) => hasLampNews(id)),
      redIf(isDark || lamps.some(({ id }) => paysForStage(id))),
    );
    this.setCount(names.horcruxPlate, COLOURS.some(hasPlateNews));
    const pool = poolOfToday();
    // Without a pool today there is nothing to pay for. Otherwise the cost of a single summon
    // decides, not that of ten.
    const canSummon = pool !== undefined && DC.chkItemCostEnough(summonCost(pool, 1), false);
    const now = ServerTime.serverTime;
    const isRipe = paoArr.some(({ time }) => time <= now);
    const next = paoArr.find(({ time }) => time > now);
    // Times are in seconds and the timer takes milliseconds: a bubble due in 30 s refreshes the
    // dots after 30000 ms.
    if (next) timer.once((next.time - now) * 1000, this, this.refreshReddot);
    // Either reason lights the dot, but redIf is given the ripe bubble alone.
    this.setCount(names.horcruxSummon, canSummon || isRipe, redIf(isRipe));
  }
}
