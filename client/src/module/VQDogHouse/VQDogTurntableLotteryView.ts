import { Picture, timer, tweenMs } from "../../../../engine";
import { eCmdType } from "../../../message/commands";
import { DogWheelAction } from "../../../message/enums";
import type { InventoryAddGS2C } from "../../../message/game/Inventory";
import { type PrizeSlot, UI_VQDogTurntableLotteryView } from "../../../res/ui/VQDogHouseView";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase, UINameConst } from "../../manager/FGUI";
import { SoundUtils } from "../../manager/SoundUtils";
import { type ItemKey, VQQualityTbl } from "../../tbl";
import { MsgLock } from "../../tools/MsgLock";
import { ItemMgr } from "../item/ItemMgr";
import { playGainSound } from "../VQPet/gainSound";
import { MULTI_DRAW } from "./rules";
import { type DogReply, inventoryOf, VQDogNet } from "./VQDogNet";
import { costText, turnCost } from "./turnCost";

enum LotteryState {
  Idle = 0,
  Waiting = 1,
  Playing = 2,
}

interface Prize {
  id: ItemKey;
  name: string;
  quality: number;
  num: number;
}

/** From here the sparks fly to all others. */
const CENTER = 3;
/** Which slots so many prizes fill, in order. */
const LAYOUT: readonly (readonly number[])[] = [
  [],
  [3],
  [3, 6],
  [3, 4, 5],
  [3, 4, 6, 5],
  [3, 4, 6, 5, 9],
  [3, 4, 7, 5, 8, 6],
  [3, 4, 7, 9, 8, 5, 6],
  [1, 2, 3, 4, 5, 6, 7, 8],
  [0, 1, 2, 3, 4, 5, 6, 7, 8],
  [0, 1, 2, 3, 4, 5, 6, 7, 8, 9],
];
const NEXT_MS = 1000 / 24;
const REVEAL_MS = 7000 / 24;
const LIGHT_MS = 1000;
const SOUND = { single: 10066, several: 10067 };
const SPARK = 90;

/** The prizes of a turn of the wheel, which can be turned again from here. */
export class VQDogTurntableLotteryView extends FUIBase<UI_VQDogTurntableLotteryView> {
  static override ui = UI_VQDogTurntableLotteryView;
  override awaitedBy = UINameConst.VQDogTurntableView.uiName;

  state = LotteryState.Idle;
  private readonly _lock = MsgLock.getOne();
  private centerPos = { x: 0, y: 0 };
  private bestQuality = 1;

  override onAwake(): void {
    const { ui } = this;
    ui.m_btn_close.onClick(this, this.onClosePanel);
    ui.m_btn_one.onClick(this, () => this.draw(1));
    ui.m_btn_ten.onClick(this, () => this.draw(MULTI_DRAW));
    ui.m_icon1.icon = ui.m_icon10.icon = ItemMgr.getItemIcon(turnCost(1)[0]);
    this.centerPos = { x: ui.m_slot3.x, y: ui.m_slot3.y };
  }

  override onEnable([prizes]: [InventoryAddGS2C]): void {
    E.ins.on(EventName.VQ_DOG_INTERACT_MSG, this, this.onReply);
    this.show(prizes);
  }

  override onDestroy(): void {
    this._lock.clear();
  }

  protected override redraw(): void {
    this.refreshCosts();
  }

  private draw(turns: number): void {
    if (this._lock.isLock || this.state !== LotteryState.Idle) return;
    if (!DC.chkItemCostEnough([turnCost(turns)], true)) return;
    this.state = LotteryState.Waiting;
    VQDogNet.piTurntable(DogWheelAction.Turn, [turns], () => (this.state = LotteryState.Idle));
    this._lock.addLock();
  }

  private onReply(command: eCmdType, { value1, value2 }: DogReply): void {
    if (command !== eCmdType.piTurntable || value2[1] !== DogWheelAction.Turn) return;
    if (value1[1]) return this.show(inventoryOf(value1[1]));
    this.state = LotteryState.Idle;
    this.refreshCosts();
  }

  private show(inv: InventoryAddGS2C): void {
    const prizes = ItemMgr.getItemArr(inv, true).map(([id, num]): Prize => {
      const [name, quality] = [ItemMgr.getItemName(id), ItemMgr.getQuality(id)];
      return { id, name, quality, num };
    });
    this.ui.m_t0.play();
    this.refreshCosts();
    this.play(prizes.slice(0, LAYOUT.length - 1));
  }

  private play(prizes: readonly Prize[]): void {
    const { ui } = this;
    const slots = this.slots();
    timer.clear(this, this.endPlay);
    for (const slot of slots) slot.visible = false;
    this.bestQuality = Math.max(...prizes.map(({ quality }) => quality), 1);
    ui.m_light.color = VQQualityTbl.getCfg(this.bestQuality)?.color ?? "#FFFFFF";
    const isSingle = prizes.length === 1;
    const { m_light: light } = ui;
    const middle = {
      x: light.x + (light.width - ui.m_slot3.width) / 2,
      y: light.y + (light.height - ui.m_slot3.height) / 2,
    };
    const { x, y } = isSingle ? middle : this.centerPos;
    ui.m_slot3.setXY(x, y);
    if (prizes.length === 0) return void (this.state = LotteryState.Idle);
    this.state = LotteryState.Playing;
    ui.m_btn_one.grayed = ui.m_btn_ten.grayed = true;
    prizes.forEach((prize, at) => {
      const place = LAYOUT[prizes.length][at];
      this.fill(slots[place], prize);
      const reveal = () => this.reveal(slots[place], place, isSingle);
      timer.once(at * NEXT_MS + 1, this, reveal);
    });
    timer.once(LIGHT_MS, this, this.endPlay);
  }

  private endPlay(): void {
    const { m_btn_one, m_btn_ten } = this.ui;
    m_btn_one.grayed = m_btn_ten.grayed = false;
    playGainSound(this.bestQuality);
    this.ui.m_t1.play();
    this.state = LotteryState.Idle;
  }

  private fill(slot: PrizeSlot, { id, name, num, quality }: Prize): void {
    slot.m_item.setData(id, num);
    const row = VQQualityTbl.getCfg(quality);
    slot.m_title.set({ text: name, color: row?.color, strokeColor: row?.stroke });
    slot.m_num.selectedIndex = Number(num > 1);
  }

  private reveal(slot: PrizeSlot, place: number, isSingle: boolean): void {
    if (place !== CENTER) this.spark(slot);
    timer.once(REVEAL_MS, this, () => {
      SoundUtils.ins.playSoundById(isSingle ? SOUND.single : SOUND.several);
      slot.visible = true;
      slot.m_t0.play();
    });
  }

  private spark(slot: PrizeSlot): void {
    const { m_slot3: center } = this.ui;
    const spark = slot.parent?.addChild(new Picture("dynamic/sign/star.png"));
    if (!spark) return;
    spark.setSize(SPARK, SPARK);
    const middleOf = ({ x, y, width, height }: PrizeSlot) => ({
      x: x + (width - SPARK) / 2,
      y: y + (height - SPARK) / 2,
    });
    const from = middleOf(center);
    spark.setXY(from.x, from.y);
    tweenMs.to(spark, middleOf(slot), REVEAL_MS, { onComplete: () => spark.dispose() });
  }

  private refreshCosts(): void {
    this.ui.m_cost1.text = costText(1);
    this.ui.m_cost10.text = costText(MULTI_DRAW);
  }

  private slots(): PrizeSlot[] {
    const { ui } = this;
    return [
      ui.m_slot0,
      ui.m_slot1,
      ui.m_slot2,
      ui.m_slot3,
      ui.m_slot4,
      ui.m_slot5,
      ui.m_slot6,
      ui.m_slot7,
      ui.m_slot8,
      ui.m_slot9,
    ];
  }
}
