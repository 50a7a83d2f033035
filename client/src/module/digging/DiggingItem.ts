import { type PointLike, timer, type UIComponent } from "../../../../engine";
import { DiggingC2GS, DiggingOpenBoxC2GS, DiggingUserData } from "../../../message/game/DiggingMsg";
import { KegBlast, StoneBurst, UI_DiggingItem } from "../../../res/ui/VQDigging";
import { askRecord, isAsking } from "../../manager/ask";
import { ResManager } from "../../manager/ResManager";
import { SoundUtils } from "../../manager/SoundUtils";
import { StringUtils } from "../../utils/StringUtils";
import { playSk, showSK } from "../../utils/VQViewUtils";
import { ItemMgr } from "../item/ItemMgr";
import { DiggingData, type DiggingItemData } from "./DiggingData";
import { DiggingStatu, KEY_GEM } from "./rules/cells";

export const FESTIVE_SET = "DiggingResYuanXiao";
const [STROKE_SOUND, BLAST_SOUND] = [2012, 2013];
const SEND_AFTER_MS = 10;
/** Until the point of the pickaxe is in the stone. */
const STRIKE_MS = 130;
/** A keg stands free for so long before it goes off. */
export const FUSE_SECONDS = 0.34;
const VEINS = 9;

/** One cell of the crystal mine, under the thumb. */
export class DiggingItem extends UI_DiggingItem.Base {
  /** From the tap until its request is on its way. */
  running = false;
  /** The UI package of the mine's art. */
  private bg = "";
  private shown: DiggingStatu | undefined;

  setBg(packageName: string): void {
    if (this.bg === packageName) return;
    this.bg = packageName;
    ResManager.getFguiRes(this.m_tizi, packageName, "tizi");
    ResManager.getFguiRes(this.m_block, packageName, "block3");
    this.m_keg.url = "dynamic/mine/keg.png";
  }

  /** Draws what is known of the cell. With `breaks`, a cover that has gone breaks: then it is true. */
  show(slate: DiggingItemData | undefined, at: number, breaks: boolean, delay = 0): boolean {
    const statu = slate?.statu[slate.places.indexOf(at)] ?? DiggingStatu.DEFAULT;
    const wasCovered = this.shown === DiggingStatu.DEFAULT;
    this.shown = statu;
    const isCovered = statu === DiggingStatu.DEFAULT;
    const loot = slate && statu === DiggingStatu.OPEN ? DiggingData.ins.lootOf(slate) : undefined;
    this.m_icon.set({ visible: !!loot, url: loot ? ItemMgr.getItemIcon(loot[0]) : "" });
    this.m_count.text = loot ? StringUtils.convertNum(loot[1]) : "";
    this.m_tizi.visible = !isCovered && slate?.spotTbl?.gem_id === KEY_GEM;
    this.m_vein.url = at % 3 ? `dynamic/mine/vein${1 + ((at * 7) % VEINS)}.png` : "";
    if (breaks && wasCovered && !isCovered) {
      this.breakOpen(!!slate?.isKeg, delay);
      return true;
    }
    if (isCovered) this.m_break.stop();
    if (!this.m_break.playing)
      this.m_cover.set({ visible: isCovered, alpha: 1, scale: 1, rotation: 0 });
    return false;
  }

  get isCovered(): boolean {
    return this.shown === DiggingStatu.DEFAULT;
  }

  get isBusy(): boolean {
    return this.running || isAsking(this);
  }

  /** Where it is on the stage. */
  get middle(): PointLike {
    return this.localToGlobal(this.width / 2, this.height / 2);
  }

  /** A stroke on the cell: what it asks of the server is on its way before the point lands. */
  async playHummer(hummer: UIComponent, cell: DiggingItem, x: number, y: number): Promise<void> {
    hummer.touchable = false;
    SoundUtils.ins.playSoundById(STROKE_SOUND);
    const isFestive = cell.bg === FESTIVE_SET;
    const url = `dynamic/uieffect/huodong/dz_m_${isFestive ? "yuanxiao" : ""}zazhuan`;
    const options = { ax: 0.5, ay: 1, scale: 1, loop: true, aniMode: 0, aniName: 0 };
    const skeleton = await showSK(url, hummer, { ...options, noDestroy: false });
    if (cell.isDisposed) return hummer.dispose();
    timer.once(SEND_AFTER_MS, cell, cell.sendOpen, [x, y]);
    cell.running = false;
    await playSk(0, skeleton);
    if (!hummer.isDisposed) hummer.dispose();
  }

  /** Digs a covered cell; of a dug one it takes what lies there. */
  sendOpen(grid_x: number, grid_y: number): void {
    const request = this.isCovered ? DiggingC2GS : DiggingOpenBoxC2GS;
    askRecord(this, request.with({ grid_x, grid_y }), { answer: DiggingUserData });
  }

  private breakOpen(isKeg: boolean, delay: number): void {
    this.m_cover.visible = true;
    this.m_break.play(() => (this.m_cover.visible = false), 1, delay);
    timer.once(STRIKE_MS + delay * 1000, this, this.burst);
    if (!isKeg) return;
    this.m_keg.visible = true;
    timer.once(STRIKE_MS + (delay + FUSE_SECONDS) * 1000, this, this.blast);
  }

  /** A keg goes off, over the cells around it. */
  private blast(): void {
    this.m_keg.visible = false;
    SoundUtils.ins.playSoundById(BLAST_SOUND);
    const burst = this.addEffect(KegBlast.create());
    if (!burst) return;
    ResManager.getFguiRes(burst.m_boom, this.bg, "Effect_Boom2");
    burst.m_t0.play(() => burst.dispose());
  }

  private addEffect<T extends UIComponent>(effect: T): T | undefined {
    const { effects } = this;
    if (!effects) return undefined;
    const { x, y } = this.localToNode(effects);
    return effects.addChild(effect).setXY(x, y);
  }

  private burst(): void {
    const pieces = this.addEffect(StoneBurst.create());
    if (!pieces) return;
    [pieces.m_s1, pieces.m_s2, pieces.m_s3, pieces.m_s4].forEach((piece, at) =>
      ResManager.getFguiRes(piece, this.bg, `shard${1 + (at % 3)}`),
    );
    pieces.m_t0.play(() => pieces.dispose());
  }

  /** Lies over all cells. */
  effects: UIComponent | undefined;
}

UI_DiggingItem.bind(DiggingItem);
