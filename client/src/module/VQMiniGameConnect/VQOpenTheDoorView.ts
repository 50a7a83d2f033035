/*
 * Flies keys from a tray to the keyholes of a door until each of them sits, then fades the lock
 * and opens the door. One table row fills the window, and key, box and colour with the same index
 * belong together. A press, or the loop that plays for somebody absent, leads through
 * `useKeyFlyFly` to `LockGame`, which calls back into `flyKey` for the flight and the verdict. A
 * key that is taken enters `used`, and the angle of the lock, the shutters and the end of the game
 * all follow from that set.
 */
import { async_tasks, clock, Coroutine, Ease, NodeEvent, timer, tweenMs } from "../../../../engine";
import { BoxItem, KeyItem, UI_VQOpenTheDoorView } from "../../../res/ui/VQMiniGame1";
import { FUIBase } from "../../manager/FGUI";
import { SoundUtils } from "../../manager/SoundUtils";
import { VQMiniGameMosaicTbl } from "../../tbl";
import { playsItself } from "./playsItself";
import { awaitedKeys, takesKey } from "./rules";

const SOUND = { key: 45238, click: 45239, refused: 45234, unlock: 45240 };
const ART = "dynamic/ui/lock/";
const FLY_MS = 320;
const SHAKE = { x: 16, ms: 70, times: 4 };
const TURN_MS = 380;
const FADE_MS = 600;
/** The lock has turned for the last time before it fades. */
const UNLOCK_MS = 700;
const BY_ITSELF_MS = 700;
/**
 * The table gives scales in ten-thousandths: 10000 is natural size, 5000 is half.
 */
const WHOLE = 10_000;

/** A key, while it waits: its place below the door, and its picture. */
interface Key {
  node: KeyItem | undefined;
  url: string;
}

/** The lock: it takes each key once, and some only after others. */
class LockGame {
  readonly used = new Set<number>();
  private readonly flying = new Set<number>();

  constructor(private readonly fly: (index: number, x: number, y: number) => Promise<boolean>) {}

  /** The key flies to its keyhole, where it is taken or refused once and for all. */
  async useKey(index: number, x: number, y: number): Promise<boolean> {
    // `flying` stops a second press during the flight, `used` one after it. Different keys may be
    // in the air together.
    if (this.flying.has(index) || this.used.has(index)) return false;
    this.flying.add(index);
    const isTaken = await this.fly(index, x, y);
    this.flying.delete(index);
    if (isTaken) this.used.add(index);
    return isTaken;
  }
}

/** Keys are used on a lock, until it gives way and the door opens. */
export class VQOpenTheDoorView extends FUIBase<UI_VQOpenTheDoorView> {
  static override ui = UI_VQOpenTheDoorView;
  override blockOther = true;

  private cfg!: VQMiniGameMosaicTbl;
  /** Runs the animations; they end with the view. */
  private co = new Coroutine();
  private game!: LockGame;
  private boxUIs: BoxItem[] = [];
  private keyUIs: BoxItem["m_icon"][] = [];
  private keys: Key[] = [];

  override onEnable(id = 1): void {
    const cfg = VQMiniGameMosaicTbl.getCfg(id);
    if (!cfg) {
      console.error(`the door ${id} has no row`);
      return this.close();
    }
    this.cfg = cfg;
    this.ui.makeFullScreen();
    // `onDisable` aborts the previous one, so each opening starts with a fresh one.
    this.co = new Coroutine();
    this.init();
  }

  override onDisable(): void {
    this.co.abort();
  }

  init(): void {
    const { cfg, ui } = this;
    const { m_door } = ui;
    const [x, y, scale] = cfg.bgSet;
    // The row names the middle of the door, hence half its size is taken off.
    m_door.set({ x: x - m_door.width / 2, y: y - m_door.height / 2, scale: scale / WHOLE });
    // Both leaves share one picture; the left one is mirrored below.
    m_door.m_leafRight.url = m_door.m_leafLeft.url = `${ART}${cfg.bg}.png`;
    m_door.m_leafLeft.scaleX = -1;
    m_door.m_lock.url = `${ART}${cfg.organ}.png`;
    ui.m_title.text = cfg.name;
    ui.m_tips.text =
      cfg.mosaicType > 1 ? "挡着的锁眼在等别的钥匙，看颜色" : "每把钥匙都有自己的锁眼";
    // A new game means an empty `used`, so an opened view starts from the first notch.
    this.game = new LockGame((index, toX, toY) => this.flyKey(index, toX, toY));
    this.keys = cfg.mosaicItem.map((name, index) => ({
      node: undefined,
      url: `${ART}${name}_${index + 1}_${this.colourOf(index)}.png`,
    }));
    // `layKeys` needs `this.keys`, and `refreshBoxes` needs the boxes that `layBoxes` creates, so
    // this order matters.
    this.layKeys();
    this.layBoxes();
    this.refreshBoxes();
    const shownMs = clock.elapsed;
    // A flight takes 320 ms, so at this pace one key has landed before the next is chosen.
    timer.loop(BY_ITSELF_MS, this, () => playsItself(this, shownMs) && this.useNextKey());
  }

  onUseKey(index: number): void {
    const holder = this.keyUIs[index];
    // The keyhole lies deep in the door, while `flyKey` expects coordinates of the view; the way
    // between them leads over the stage.
    const middle = holder.localToGlobal(holder.width / 2, holder.height / 2);
    const { x, y } = this.ui.globalToLocal(middle.x, middle.y);
    void this.useKeyFlyFly(index, x, y);
  }

  async useKeyFlyFly(index: number, x: number, y: number): Promise<void> {
    const key = this.keys[index];
    // False stands for a refused key as well as for one that is still flying or already sits; none
    // of them may change the door.
    if (!(await this.game.useKey(index, x, y))) return;
    // The flown node goes, and the icon in the box takes over its picture. The cleared `node`
    // makes `flyKey` and `fadeLocker` pass this key over.
    key.node?.destroy(true);
    key.node = undefined;
    this.keyUIs[index].url = key.url;
    this.boxUIs[index].m_state.selectedPage = "used";
    this.boxUIs[index].m_t_used.play();
    SoundUtils.ins.playFor(this.ui, SOUND.click);
    this.turnLock();
    this.refreshBoxes();
    if (this.game.used.size === this.keys.length) await this.openDoor();
  }

  /** All of the lock fades together. */
  fadeLocker(duration: number): Promise<unknown> {
    const { m_lock, m_root } = this.ui.m_door;
    // Keys that already sit have no node and drop out here; their pictures fade through `keyUIs`.
    const nodes = this.keys.flatMap(({ node }) => node ?? []);
    const all: { alpha: number }[] = [m_lock, ...this.keyUIs, ...this.boxUIs, m_root, ...nodes];
    return Promise.all(
      all.map((one) => this.co.task(new async_tasks.To(one, { alpha: 0 }, duration))),
    );
  }

  private layKeys(): void {
    const { m_keys } = this.ui;
    m_keys.removeChildren(true);
    // Each key gets a slot and stands in its middle: four keys on a width of 600 have slots of 150
    // and middles at 75, 225, 375 and 525.
    const step = m_keys.width / this.keys.length;
    for (const [index, key] of this.keys.entries()) {
      const node = (key.node = m_keys.addChild(KeyItem.create()));
      node.m_icon.url = key.url;
      node.set({ x: step * (index + 0.5) - node.width / 2, y: 0 });
      // Also for whoever drags it there.
      node.on(NodeEvent.DOWN, this, this.onUseKey, [index]);
    }
  }

  private layBoxes(): void {
    const { m_root } = this.ui.m_door;
    const scale = this.cfg.mosaicScale / WHOLE;
    m_root.removeChildren(true);
    this.boxUIs = this.cfg.organSet.map(([x, y], index) => {
      const box = m_root.addChild(BoxItem.create());
      box.set({ x: x - box.width / 2, y: y - box.height / 2, scale });
      box.m_hole.url = `${ART}${this.cfg.xiangqianBg}_${index + 1}_${this.colourOf(index)}.png`;
      return box;
    });
    this.keyUIs = this.boxUIs.map((box) => box.m_icon);
  }

  /** A shutter opens when all keys sit for which it waits, and shows which of them are missing. */
  private refreshBoxes(): void {
    for (const [index, box] of this.boxUIs.entries()) {
      // A box with its key in it stays on the page "used".
      if (this.game.used.has(index)) continue;
      const awaited = awaitedKeys(this.cfg, this.game.used, index);
      // Asking for the page "shut" lets the opening play once per box, though this runs after each
      // key. Where nothing is awaited, the box opens on the first call.
      const opens = awaited.length === 0 && box.m_state.selectedPage === "shut";
      // Awaited keys are numbered from 1, colours from 0: number 3 is marked with `colorSet[2]`.
      box.m_marks.setData(awaited, (number, mark) => {
        mark.m_color.color = this.cfg.colorSet[number - 1];
      });
      if (!opens) continue;
      box.m_state.selectedPage = "open";
      box.m_t_open.play();
    }
  }

  /** There, and back again if its keyhole is shut: then it is not taken. */
  private async flyKey(index: number, x: number, y: number): Promise<boolean> {
    const { node } = this.keys[index];
    if (!node) return false;
    // Remembered before the flight, for a refused key has to return exactly here.
    const { x: homeX, y: homeY } = node;
    const { x: stageX, y: stageY } = this.ui.localToGlobal(x, y);
    // The node is a child of `m_keys`, so its target must be told in the coordinates of that tray.
    const to = this.ui.m_keys.globalToLocal(stageX, stageY);
    const there = { x: to.x - node.width / 2, y: to.y - node.height / 2 };
    SoundUtils.ins.playFor(this.ui, SOUND.key);
    await this.co.task(new async_tasks.To(node, there, FLY_MS, Ease.cubicOut));
    // Asked on landing, not at the press: a key that came to sit during the flight already counts.
    if (takesKey(this.cfg, this.game.used, index)) return true;
    SoundUtils.ins.playFor(this.ui, SOUND.refused);
    for (let i = 0; i < SHAKE.times; i++) {
      // Four moves go to +16, -16, +16 and -16 around the keyhole; the way home starts from the
      // last.
      const aside = { x: there.x + (i % 2 ? -SHAKE.x : SHAKE.x) };
      await this.co.task(new async_tasks.To(node, aside, SHAKE.ms));
    }
    await this.co.task(new async_tasks.To(node, { x: homeX, y: homeY }, FLY_MS, Ease.quadInOut));
    return false;
  }

  /** By a notch for each key: a whole turn opens it. */
  private turnLock(): void {
    // Taken from the count and not added up, so a turn cut short by the next leaves no error. Four
    // keys give 90, 180, 270 and 360 degrees.
    const rotation = (360 * this.game.used.size) / this.keys.length;
    tweenMs.to(this.ui.m_door.m_lock, { rotation }, TURN_MS, { owner: this, ease: Ease.backOut });
  }

  private async openDoor(): Promise<void> {
    await this.co.task(new async_tasks.Delay(UNLOCK_MS));
    SoundUtils.ins.playFor(this.ui, SOUND.unlock);
    await this.fadeLocker(FADE_MS);
    // The view closes when the leaves have finished opening, not before.
    this.ui.m_door.m_t_open.play(() => this.close());
  }

  private useNextKey(): void {
    // The first key that would be taken now: if key 0 still waits for number 2, index 1 goes
    // first. With -1 nothing happens.
    const next = this.keys.findIndex((_, index) => takesKey(this.cfg, this.game.used, index));
    if (next >= 0) this.onUseKey(next);
  }

  private colourOf(index: number): string {
    // The file names carry the colour without its "#", which in a URL would begin a fragment.
    return this.cfg.colorSet[index].replace("#", "");
  }
}
