import { DogEventEm, DogHomeAction, type VQFurnitureType } from "../../../message/enums";
import { ServerTime } from "../../utils/ServerTime";
import { type VQPartnerInteractFurnitureTbl, VQPartnerInteractSatietyTbl } from "../../tbl";
import {
  type DogRecord,
  dogSettings,
  eventAt,
  furnitureAt,
  isDead,
  isFurnished,
  isIll,
  PLACES,
  wantsBath,
} from "./rules";
import { type DogLook, VQDogCondition } from "./VQDogTypes";
import { VQDogNet } from "./VQDogNet";

const SKIN_ROOT = "dynamic/skin/dog/";
/** Below this mood he sits where he would stand. */
const LOW_MOOD = 40;
/** After a request that brought nothing, so many seconds pass before the next. */
const PATIENCE = 30;

const looks: Record<VQDogCondition, string> = {
  [VQDogCondition.Die]: "ill",
  [VQDogCondition.Ill]: "ill",
  [VQDogCondition.Healthy]: "normal",
  [VQDogCondition.Hungry]: "hungry",
  [VQDogCondition.Dirty]: "dirty",
};

/** Reads a dog's record by the server's time: the player's own, or that of a dog he visits. */
export class VQDogDataBase {
  isIll = false;
  isDie = false;
  /** The page whose adventure the player has gone to play, and its place; 0 is none. */
  diaryRecord: [id: number, index: number] = [0, 0];
  /** When the player has fed him last, if he is another's. */
  fedAt = 0;
  private satietyAskedAt = 0;
  private eventsAskedAt = 0;

  constructor(
    private readonly recordOf: () => DogRecord,
    readonly isSelf: boolean,
    readonly username = "",
  ) {
    this.illnessTick(ServerTime.serverTime);
  }

  get vq_partner(): DogRecord {
    return this.recordOf();
  }

  clearDiaryRecord(): void {
    this.diaryRecord = [0, 0];
  }

  getFurnitureCfgByType(type: number): VQPartnerInteractFurnitureTbl | undefined {
    return furnitureAt(this.vq_partner, type);
  }

  /** Whether he has a real one to use, and not the empty place. */
  checkFurnitureCanUse(type: VQFurnitureType): boolean {
    return isFurnished(this.vq_partner, type);
  }

  getDogState(): VQDogCondition {
    if (this.isDie) return VQDogCondition.Die;
    if (this.isIll) return VQDogCondition.Ill;
    if (this.isHungry) return VQDogCondition.Hungry;
    return wantsBath({ haArr: this.vq_partner.haArr ?? [] })
      ? VQDogCondition.Dirty
      : VQDogCondition.Healthy;
  }

  getIdleOrRunPath(condition = this.getDogState()): DogLook {
    const { isOpenInteract, moodNum } = this.vq_partner;
    const isLow = isOpenInteract && moodNum < LOW_MOOD;
    return { path: SKIN_ROOT + looks[condition], idle: isLow ? "idle4" : "idle", run: "run" };
  }

  /** His belly takes the mood away. Before he has moved in, nobody counts what he eats. */
  get isHungry(): boolean {
    const { isOpenInteract, sNum } = this.vq_partner;
    const band = VQPartnerInteractSatietyTbl.getCfgBySatiety(sNum);
    return isOpenInteract && (band?.up_mood ?? 0) < 0;
  }

  /** The place of the first home event of these kinds, as a request names it. */
  eventOf(kinds: readonly DogEventEm[], furniture?: number): number | undefined {
    const { haArr = [] } = this.vq_partner;
    const at = eventAt({ haArr }, kinds, furniture);
    return at < 0 ? undefined : haArr[at] * PLACES + at;
  }

  tick(now: number): void {
    this.illnessTick(now);
    if (!this.isSelf) return;
    this.satietyTick(now);
    this.homeEventTick(now);
  }

  private illnessTick(now: number): void {
    this.isDie = isDead(this.vq_partner, now);
    if (!this.isDie) this.isIll = isIll(this.vq_partner, now);
  }

  /** Satiety has the shortest period, and its answer brings all his other figures too. */
  private satietyTick(now: number): void {
    const { sNum, sTime } = this.vq_partner;
    const isDue = now >= sTime + dogSettings().satiety_time[0];
    if (this.isDie || sNum === 0 || !isDue || now < this.satietyAskedAt + PATIENCE) return;
    this.satietyAskedAt = now;
    this._satietyUpdate();
  }

  private homeEventTick(now: number): void {
    const { haTime = 0, haArr = [] } = this.vq_partner;
    const { home_number, home_time } = dogSettings();
    if (haTime === 0 || haArr.length >= home_number || now < haTime + home_time) return;
    if (now < this.eventsAskedAt + PATIENCE) return;
    this.eventsAskedAt = now;
    this._homeInteract();
  }

  private _satietyUpdate(): void {
    VQDogNet.satietyUpdate();
  }

  private _homeInteract(): void {
    VQDogNet.homeInteract(DogHomeAction.Events);
  }
}
