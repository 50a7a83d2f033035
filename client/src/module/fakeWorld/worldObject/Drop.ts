import { Point, type PointLike, type UILoader } from "../../../../../engine";
import { ItemKindEm } from "../../../../message/enums";
import { UI_Drop } from "../../../../res/ui/VQCommon";
import { DropType } from "../../../Enum";
import { single } from "../../../single";
import type { ItemKey } from "../../../tbl";
import { StringUtils } from "../../../utils/StringUtils";
import { lookOf, shownGrade } from "../../item/rewardLook";
import { FakeWorldLayerTypeEm } from "../FakeWorldDefines";
import { objects, world } from "../scope";

/** It slides from where it burst to its own place for this long, and lies there until its time. */
const SPREAD_SECONDS = 0.4;
/** World units a second, and what every update adds to that. */
const FLY_SPEED = 500;
const FLY_ACCELERATION = 60;
const CAUGHT_WITHIN = 20;

export interface DropParam {
  key: ItemKey;
  count: number;
  dropType: DropType;
  /** Of a piece of equipment its own id, else its row's. */
  dropId: ItemKey;
  /** In place of its own picture. */
  icon?: string;
  from: PointLike;
  to: PointLike;
  /** When it sets out for the hero, unless it is called earlier. */
  restSeconds: number;
  onFinished(drop: Drop): void;
}

class Pool {
  readonly free: Drop[] = [];
}

/** One thing that has fallen: it hops out, rests, and flies to the hero. It only shows what he owns already. */
export class Drop {
  dropId: ItemKey = 0;
  dropType = DropType.Item;
  readonly pos = new Point();

  private param: DropParam | undefined = undefined;
  private ui: UI_Drop | undefined = undefined;
  private age = 0;
  private speed = 0;
  private state: "lying" | "flying" | "caught" = "lying";

  static alloc(param: DropParam): Drop {
    const drop = single(Pool).free.pop() ?? new Drop();
    drop.init(param);
    return drop;
  }

  static free(drop: Drop): void {
    if (!drop.param) return;
    drop.destroy();
    single(Pool).free.push(drop);
  }

  get isFlying(): boolean {
    return this.state === "flying";
  }

  update(dt: number): void {
    if (!this.param || this.state === "caught") return;
    if (this.isFlying) return this.flyToHero(dt);
    const { from, to, restSeconds } = this.param;
    this.age += dt;
    const share = 1 - (1 - Math.min(1, this.age / SPREAD_SECONDS)) ** 2;
    this.moveTo(from.x + (to.x - from.x) * share, from.y + (to.y - from.y) * share);
    if (this.age >= restSeconds) this.startFlight();
  }

  startFlight(): void {
    if (this.state !== "lying" || !this.ui) return;
    this.state = "flying";
    this.ui.m_shadow.visible = false;
  }

  /** A hero who walks on is chased. */
  flyToHero(dt: number): void {
    const hero = objects().getFirstHeroObj();
    if (!hero) return;
    const dx = hero.x - this.pos.x;
    const dy = hero.y - (hero.data.skin?.height ?? 0) / 2 - this.pos.y;
    if (Math.abs(dx) > CAUGHT_WITHIN || Math.abs(dy) > CAUGHT_WITHIN) {
      this.speed += FLY_ACCELERATION;
      const share = Math.min(1, (this.speed * dt) / Math.hypot(dx, dy));
      this.moveTo(this.pos.x + dx * share, this.pos.y + dy * share);
      if (share < 1) return;
    }
    this.state = "caught";
    this.ui?.m_t1.play(() => this.param?.onFinished(this));
  }

  destroy(): void {
    const { ui } = this;
    this.param = this.ui = undefined;
    this.dropId = this.age = 0;
    this.state = "lying";
    ui?.dispose();
  }

  protected init(param: DropParam): void {
    const { key, count, from } = param;
    const look = lookOf(key);
    this.param = param;
    this.dropId = param.dropId;
    this.dropType = param.dropType;
    this.speed = FLY_SPEED;
    const ui = world().getLayer(FakeWorldLayerTypeEm.Effect).addChild(UI_Drop.create());
    this.ui = ui;
    ui.m_icon.icon = param.icon ?? look?.icon ?? "";
    ui.m_count.text = count > 1 ? StringUtils.convertNum(count) : "";
    effectOf(ui, look?.kind).icon = `light/loot/${shownGrade(look?.quality ?? 1)}.png`;
    this.moveTo(from.x, from.y);
    ui.m_t0.play();
  }

  private moveTo(x: number, y: number): void {
    this.pos.setTo(x, y);
    this.ui?.setXY(x, y);
  }
}

function effectOf(ui: UI_Drop, kind: ItemKindEm | undefined): UILoader {
  if (kind === ItemKindEm.Equip) return ui.m_equipEffect;
  if (kind === ItemKindEm.PetEquip) return ui.m_petEquipEffect;
  return kind === ItemKindEm.Artifact ? ui.m_artifactEffect : ui.m_effect;
}
