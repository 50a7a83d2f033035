/*
 * Turns the state of the activities into the red dots of the festival pages. On a refresh it goes
 * through the fixed table of places, then the positions configured for the celebration, then the
 * activities left over at one more position, which are split between two tabs. Dots are set
 * whether or not something calls, so one that has gone quiet is put out again.
 */
import { FunctionOpenType, VQActivityPos } from "../../../message/enums";
import { EventName } from "../../manager/EventName";
import { VQActivityManager } from "../VQActivity/VQActivityManager";
import { VQActivityPosExtension } from "../VQActivity/VQActivityPosExtension";
import { VQCompeteGiftReddotData } from "../VQActivity/calls";
import { ACTIVITY_CHANGES } from "../VQActivity/redData";
import { VQReddotConst as red } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";

/** The entrance positions behind the places of the festivals. New offers are counted by `VQXinFuTeHuiNewProxy`. */
const PLACES: readonly [dot: string | undefined, ...places: number[]][] = [
  [red.daoHangDianDiao, 216],
  [red.trialTaskBase, 118, 147],
  [red.kaifuduihuan2026, 156],
  [red.DaMoFengQiDaBiao, 131],
  [red.DaMoFengQiTrialTask, 141],
  [red.DaMoFengQiDigging, 205],
  [red.DaMoFengQiDuihuan, 151],
  [red.DaMoFengQiLogin, 211],
  [red.NanLingXuYingDaBiao, 132],
  [red.NanLingXuYingHuanLeTanBao, 142],
  [red.NanLingXuYingLogin, 212],
  [red.NanLingXuYingDuihuan, 152],
  [red.NanLingXuYingBattlePass, 162],
  [red.ZhenHunShiLianDaBiao, 133],
  [red.ZhenHunShiLianBattlePass, 163],
  [red.ZhenHunShiLianZhaoYiZhao, 143],
  [red.ZhenHunShiLianLogin, 213],
  [red.ZhenHunShiLianDuihuan, 153],
  [red.WuYi2026MiniGame, 144],
  [red.WuYi2026Duihuan, 154],
  [red.WuYi2026ZhuanPan, 145],
  [red.WuYi2026Login, 214],
  [red.WuYi2026TeHui, 157],
  [red.lingshoushilianDaBiao, 134],
  [red.lingshoushilianTrialTask, 146],
  [red.lingshoushilianDigging, 205],
  [red.lingshoushilianDuihuan, 155],
  [red.lingshoushilianLogin, 215],
  [red.lanternFairTasks, 202],
  [red.lanternFairExchange, 119],
];
/**
 * The position whose activities are shared out between the gift tab and the task tab.
 */
const LEFTOVERS = 108;

/** The dot of a card of the celebration. */
export const dotOfPlace = (pos: number): string => `${red.activityPos}.${pos}`;

/** The dots on the grounds of the festivals, and on the tabs of the celebration's leftovers. */
export class VQFestivalReddotData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.Activity;
  protected override readonly triggers = [
    ...ACTIVITY_CHANGES,
    EventName.ON_ACTiVITY_RERREFRESH,
    EventName.REFRESH_GIFT_DATA,
  ];
  protected override readonly countsLater = true;

  override realRefresh(): void {
    const activities = VQActivityManager.ins;
    const calls = (pos: number) => activities.getPosReddotCount(pos) > 0;
    // One calling position is enough: `trialTaskBase` lights up if 118 or 147 has a count.
    // Position 205 stands in two rows, so both digging dots go on and off together. A row whose
    // key is undefined is skipped.
    for (const [dot, ...places] of PLACES) if (dot) this.setCount(dot, places.some(calls));
    // Without a config, or without positions in it, the list is empty and no card's dot is
    // touched.
    const { posArr = [] } = VQActivityPosExtension.getCfg(VQActivityPos.KaiFuQingDian2026LB) ?? {};
    for (const pos of posArr) this.setCount(dotOfPlace(pos), calls(pos));
    // The first pass keeps the activities triggered by `Recharge_Money2`, the second all others,
    // so each one lands in exactly one list.
    const [gifts, rest] = [true, false].map((ofGifts) =>
      activities
        .getNodeArrByPos(LEFTOVERS)
        .filter(({ config }) => (config.trigger === "Recharge_Money2") === ofGifts),
    );
    this.setCount(
      red.kaiFuTask!,
      rest.some((node) => activities.getActivityReddotCount(node) > 0),
    );
    // Gifts are asked through `VQCompeteGiftReddotData`, not through the manager's count that
    // serves the rest.
    this.setCount(
      red.kaiFuGiftDaily!,
      gifts.some((node) => VQCompeteGiftReddotData.getReddotCount(node) > 0),
    );
  }
}
