/*
 * Draws the guild mirage's main view from data held in DC and on the managers: three queues to
 * join, the reward waiting from finished runs, the element gifts, and cars travelling a painted
 * road. Server answers lead to a full redraw, which also refreshes the countdown and the cars. Car
 * pictures are kept by guid and matched against the car data, while a frame loop places them anew
 * from server time. Clicks open other panels or pass claims to VQGuildMirageMgr; nothing here
 * changes the shared data itself.
 */
import { type DisplayNode, Picture, timer } from "../../../../engine";
import { eCmdType, type Plain } from "../../../message/commands";
import { enumStatus, PetTypeEm } from "../../../message/enums";
import type { unionCarData } from "../../../message/vq/unionPlaces";
import { type ElementGiftRow, LIFTED } from "../../../res/ui/VQGuildMirage";
import type { UI_VQGuildMirageView } from "../../../res/ui/VQGuildMirage";
import { signURL } from "../../../res/ui/VQCommon";
import { DataCenter, DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, FUIBase, UINameConst } from "../../manager/FGUI";
import { type VQMirageCarGiftTbl, VQMirageCarGiftTbl as Gifts, VQMirageTbl } from "../../tbl";
import { ServerTime } from "../../utils/ServerTime";
import { FloatEffect } from "../floatText/FloatEffect";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";
import { VqGuildActivityManager } from "../VQGuildWorld/mgr/VqGuildActivityManager";
import { GuildActivity } from "../VQGuildWorld/rules/activities";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import { PetMgr } from "../VQPet/PetMgr";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { firstGiftDue, giftState } from "./elementGifts";
import { MirageMsg } from "./rules";
import { VQGuildMirageMgr } from "./VQGuildMirageMgr";
import { VQGuildMirageUtils } from "./VQGuildMirageUtils";

/**
 * The order matters: a clicked cell is traced back to its queue by its index in this list.
 */
const QUEUES = [
  { kind: PetTypeEm.Animal, sign: "pets" },
  { kind: PetTypeEm.Machine, sign: "puzzle" },
  { kind: PetTypeEm.Sprite, sign: "soulLamp" },
] as const;

/** The way from the foot of the road to the palace: x, y, and how large a car looks there. */
const ROAD = [
  [560, 1330, 1],
  [800, 1150, 0.94],
  [850, 1057, 0.86],
  [730, 935, 0.72],
  [550, 840, 0.58],
  [520, 765, 0.46],
  [605, 707, 0.36],
  [724, 670, 0.28],
] as const;
const CAR = { url: "dynamic/prop/bellCart.png", side: 190 };

type Car = Plain<unionCarData>;

/** How far up the road a car is: it goes to the palace, stays a moment and comes back. */
function wayOf({ time, midTime, endTime }: Car, now: number): number {
  // The share rises from 0 to 1 until midTime, then falls back to 0 at endTime. With times 100,
  // 200 and 300, it is 0.5 at 150 and 0.75 at 225.
  const share =
    now < midTime ? (now - time) / (midTime - time) : (endTime - now) / (endTime - midTime);
  // Before the start and after the end the share would be negative; the clamp holds such a car at
  // the foot of the road.
  return Math.min(1, Math.max(0, share));
}

/** The main view of the mirage, in either of its forms. */
export abstract class MirageBoard extends FUIBase<UI_VQGuildMirageView> {
  override blockOther = true;
  protected override readonly follows = [EventName.VQ_GUILD_INFO_CHANGE];
  /**
   * One picture per car guid, owned by this view: refreshCars makes them and drops those whose car
   * is gone, onDisable disposes of the rest.
   */
  private readonly cars = new Map<string, DisplayNode>();

  override onAwake(): void {
    const { ui } = this;
    const { ins } = VQGuildMirageMgr;
    VQCurrencyBar.fill(ui.m_top, this.module);
    ui.m_bg.offsetY = -LIFTED;
    ui.m_btn_back.onClick(this, this.onBack);
    ui.m_btn_box.onClick(this, () =>
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGuildMirageBoxRewardView, {
        isCloseOther: false,
      }),
    );
    ui.m_btn_bless.onClick(this, () => say(MirageMsg.Blessing));
    ui.m_btn_lamp.onClick(this, () => say(MirageMsg.Lamp));
    ui.m_list_queue.onClickItem(this, (cell) => {
      const queue = QUEUES[ui.m_list_queue.cells.indexOf(cell)];
      // With no departure ahead there is nothing to join, so the click only floats the same words
      // that the state label shows.
      if (ins.nextDeparture === undefined) return FloatEffect.upItems(this.stateWords());
      if (queue)
        FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGuildMirageApplyView, {
          args: queue.kind,
          isCloseOther: false,
        });
    });
    VQReddotManager.ins.bindReddot(ui.m_btn_bless.m_red, VQReddotConst.guildMirageReward1Bless);
    VQReddotManager.ins.bindReddot(ui.m_btn_box.m_red, VQReddotConst.guildMirageReward1Box);
  }

  override onEnable(): void {
    // Answers about rewards redraw the view only while the player is in a guild; the other answers
    // redraw it regardless.
    const isTaken = () => VQGuildMgr.ins.inGuild;
    GSMIns.onGranted(eCmdType.unionMirageReward, this, () => isTaken() && this.redraw())
      .onGranted(eCmdType.unionMirageRewardInfo, this, () => isTaken() && this.redraw())
      .onGranted(eCmdType.unionMirageApplyInfo, this, this.redraw)
      .onGranted(eCmdType.unionMirageBoxInfo, this, this.redraw)
      .onGranted(eCmdType.unionGetElementGift, this, this.redraw);
    E.ins.on(EventName.VQ_SLG_CAR_CHANGE, this, this.refreshCars);
    timer.frameLoop(2, this, this.moveCars);
    this.redraw();
    // Comes after redraw, which fills the list. A negative index from firstGiftDue becomes 0, the
    // top row.
    this.ui.m_list_gift.scrollToView(Math.max(0, firstGiftDue()));
  }

  override onDisable(): void {
    for (const car of this.cars.values()) car.dispose();
    this.cars.clear();
  }

  protected override redraw(): void {
    const { ui } = this;
    ui.m_list_queue.setData(QUEUES, ({ kind, sign }, cell) => {
      const queue = DC.mirageData.signUser[kind] ?? {};
      cell.m_medal.icon = signURL(sign);
      cell.m_name.text = PetMgr.getPetTypeCN2(kind);
      cell.m_count.text = `${Object.keys(queue).length}/${VQGuildMirageUtils.getCarNum()}`;
      cell.m_c1.selectedIndex = Number(DataCenter.getMirageSignType(DC.selfVo.username) === kind);
    });
    const { length: waiting } = DC.mirageRewardList;
    ui.m_lab_cars.text = waiting > 0 ? `${waiting} 趟，都给你留着` : "跟车的灵兽回来就有";
    // Shows the total for all waiting runs, but never less than one run's worth: a count of 5
    // reads 15 with three waiting, and still 5 with none.
    const reward = (VQMirageTbl.car_reward ?? []).map(([key, count]): [typeof key, number] => [
      key,
      count * Math.max(waiting, 1),
    ]);
    ui.m_rewards.show(reward);
    const status = waiting > 0 ? enumStatus.kelingqu : enumStatus.def0;
    ui.m_claim.show(status, () => VQGuildMirageMgr.ins.claimReward(), { why: "车还没回来" });
    ui.m_list_gift.setData(Gifts.getAllCfg(), (row, cell) => this.showGift(row, cell));
    this.refreshTime();
    this.refreshCars();
  }

  refreshTime(): void {
    const { m_time, m_lab_state } = this.ui;
    const next = VQGuildMirageMgr.ins.nextDeparture;
    m_time.visible = next !== undefined;
    // When the countdown ends, this runs again to take up the next departure, or to hide the clock
    // if there is none.
    if (next !== undefined) m_time.until(next, { onEnd: () => this.refreshTime() });
    m_lab_state.title = this.stateWords();
  }

  protected onBack(): void {
    this.onClosePanel();
  }

  /**
   * The first match wins: a coming departure, then the preview, then whether the activity is open
   * today.
   */
  private stateWords(): string {
    const { ins } = VQGuildMirageMgr;
    if (ins.nextDeparture !== undefined)
      return ins.mirageSign ? "你的灵兽每一班都跟着" : "派只灵兽排队，每一班都跟车";
    if (VqGuildActivityManager.ins.isMiragePreview()) return "蜃楼明天靠岸";
    const runs = VqGuildActivityManager.ins.checkOpen(GuildActivity.Mirage);
    return runs ? "今天的车都开走了，明天再来" : "蜃楼还在路上";
  }

  private showGift(row: VQMirageCarGiftTbl, cell: ElementGiftRow): void {
    // Both values count as 0 until the array holds them. The labels cap them at the need, so 130
    // of 100 reads 100/100.
    const [own = 0, joint = 0] = DC.mirageElementValArr;
    cell.m_own.text = `我的灵气 ${Math.min(own, row.need)}/${row.need}`;
    cell.m_joint.text = `全团一起 ${Math.min(joint, row.together_need)}/${row.together_need}`;
    cell.m_rewards.show(row.show);
    cell.m_claim.show(giftState(row), () => VQGuildMirageMgr.ins.claimElementGift(row.id), {
      why: "灵气还不够，多跟几趟车",
    });
  }

  private refreshCars(): void {
    const { carData } = DC.mirageData;
    for (const [guid, car] of this.cars)
      if (!carData[guid]) {
        car.dispose();
        this.cars.delete(guid);
      }
    for (const guid of Object.keys(carData)) {
      if (this.cars.has(guid)) continue;
      const picture = this.ui.m_cars.addChild(new Picture(CAR.url)).setSize(CAR.side, CAR.side);
      // The pivot is the middle of the lower edge, so a car shrinks towards the point where it
      // stands on the road.
      this.cars.set(guid, picture.setPivot(CAR.side / 2, CAR.side));
    }
    // Places new pictures at once instead of leaving them unplaced until the loop's next turn.
    this.moveCars();
  }

  private moveCars(): void {
    const now = ServerTime.serverTime;
    Object.values(DC.mirageData.carData).forEach((car, at) => {
      // Pictures are stored under the keys of carData but looked up by car.guid, so the two must
      // agree for a car to move.
      const picture = this.cars.get(car.guid);
      if (!picture) return;
      // Those of one departure go in a row.
      const way = Math.max(0, wayOf(car, now) - at * 0.1) * (ROAD.length - 1);
      // Stops at the last but one point, since the next is read too. At the very end way is 7,
      // from 6 and part 1, which gives the palace itself.
      const from = Math.min(Math.floor(way), ROAD.length - 2);
      const part = way - from;
      // Blends x, y and scale between two neighbouring points. The second car at share 0.5 has way
      // 0.4 * 7 = 2.8, so it stands 0.8 of the way from point 2 to point 3: x 754, y 959.4, scale
      // 0.748.
      const [x, y, scale] = [0, 1, 2].map(
        (i) => ROAD[from][i] + (ROAD[from + 1][i] - ROAD[from][i]) * part,
      );
      picture.setXY(x, y).setScale(scale);
    });
  }
}

function say(msg: MirageMsg): void {
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGuildMirageMsgView, {
    args: [msg],
    isCloseOther: false,
  });
}
