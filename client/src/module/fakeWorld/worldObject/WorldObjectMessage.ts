import type { PointLike } from "../../../../../engine";
import type { WeaponSlots } from "../../../utils/VQViewUtils/players";
import type { WorldObjectDirEm, WorldObjectProsheticsTypeEm } from "../FakeWorldDefines";

export interface MoveOrder {
  /** x0, y0, x1, y1 … Without one, only speed and action change. */
  movePath?: readonly number[] | null;
  /** 0 or none: the mover's own. */
  speed?: number;
  action?: string | null;
}

export interface MessageValues {
  action: string;
  /** Written just before `action`. */
  isActionLoop: boolean;
  /** The action whose animation has ended. */
  isActionStopped: string;
  curPlayAction: string;
  idleAction: string;
  moveData: MoveOrder | null;
  stopMove: boolean;
  isArrivetargetPos: boolean;
  pos: readonly [x: number, y: number];
  /** Degrees, 0 right and 90 down; NaN when nobody steers. */
  movingAngle: number;
  dir: WorldObjectDirEm;
  visible: boolean;
  removed: boolean;
  hpBarVis: boolean;
  hpCur: number;
  hpTotal: number;
  richCount: number;
  xianren: string;
  xianrenDesc: string;
  titleShow: boolean;
  skinPath: string;
  weaponChange: WeaponSlots;
  prosheticsData: { type: WorldObjectProsheticsTypeEm; targetPoint: PointLike; speed: number };
  prosheticsMoveEnd: unknown;
  /** Whom he faces in a fight. */
  foe: PointLike;
  skinLabelEvt: unknown;
  roguePortTrigger: boolean;
  rogueBlockCanPass: boolean;
}

export type MessageKey = keyof MessageValues;

const UNSET: Record<MessageKey, undefined> = {
  action: undefined,
  isActionLoop: undefined,
  isActionStopped: undefined,
  curPlayAction: undefined,
  idleAction: undefined,
  moveData: undefined,
  stopMove: undefined,
  isArrivetargetPos: undefined,
  pos: undefined,
  movingAngle: undefined,
  dir: undefined,
  visible: undefined,
  removed: undefined,
  hpBarVis: undefined,
  hpCur: undefined,
  hpTotal: undefined,
  richCount: undefined,
  xianren: undefined,
  xianrenDesc: undefined,
  titleShow: undefined,
  skinPath: undefined,
  weaponChange: undefined,
  prosheticsData: undefined,
  prosheticsMoveEnd: undefined,
  foe: undefined,
  skinLabelEvt: undefined,
  roguePortTrigger: undefined,
  rogueBlockCanPass: undefined,
};

export const MESSAGE_KEYS = Object.keys(UNSET) as MessageKey[];

interface Hearer {
  runRefreshCompHandler(key: MessageKey, value: unknown): void;
}

class MessageStore {
  private readonly values: Record<MessageKey, unknown> = { ...UNSET };

  constructor(readonly owner: Hearer) {}

  /** Unsets every key; nobody hears of it. */
  clear(): void {
    Object.assign(this.values, UNSET);
  }
}

for (const key of MESSAGE_KEYS) {
  Object.defineProperty(MessageStore.prototype, key, {
    get(this: { values: Record<MessageKey, unknown> }) {
      return this.values[key];
    },
    set(this: { values: Record<MessageKey, unknown>; owner: Hearer }, value: unknown) {
      this.values[key] = value;
      this.owner.runRefreshCompHandler(key, value);
    },
  });
}

/** What an object's components share. Assigning a key runs its handlers at once, also for an unchanged value. */
export type WorldObjectMessage = MessageStore & Partial<MessageValues>;
export const WorldObjectMessage: new (owner: Hearer) => WorldObjectMessage = MessageStore;
