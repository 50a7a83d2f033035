import { chance, clamp } from "../../../../engine";
import type { UI_VQFlipFootballView } from "../../../res/ui/VQFlipFootball";
import { VQGachaAddDialogTbl, VQGachaAddSettingTbl } from "../../tbl";
import type { Shot } from "./FilpBungee";
import type { FilpCollision } from "./FilpCollision";
import { advance, type Law, makeBody } from "./physics";
import { alongAngle, angleOf } from "./ropes";
import { VQFlipLine } from "./VQFlipLine";

const DASHES = 12;
const DASH_SECONDS = 0.055;
const RIGHT_ANGLE = 90;
const OPINION_STEP = 30;
/** From his middle to the words. */
const APART = { x: 70, y: 90 };
const EDGE = 12;

/** The way that a shot would take, and what the dog thinks of it. */
export class FilpAim {
  private readonly dashes: VQFlipLine[] = [];
  /** The band of angles to which he has spoken. */
  private spokenBand: number | undefined;

  constructor(
    private readonly ui: UI_VQFlipFootballView,
    private readonly laws: readonly Law[],
  ) {}

  /** From where the dog is now, as far as nothing stops him. */
  show(shot: Shot | undefined, { localx, localy, group }: FilpCollision): void {
    if (!shot) return this.hide();
    const { m_aim } = this.ui;
    m_aim.visible = true;
    while (this.dashes.length < DASHES) {
      const dash = new VQFlipLine();
      m_aim.addChild(dash.ui).alpha = 1 - this.dashes.length / DASHES;
      this.dashes.push(dash);
    }
    const { x: vx, y: vy } = alongAngle({ x: 0, y: 0 }, shot.angle, shot.speed);
    const body = makeBody({ localx, localy, vx, vy, group });
    for (const { ui: dash } of this.dashes) {
      advance(body, this.laws, DASH_SECONDS);
      dash.setXY(body.localx, body.localy);
      dash.rotation = angleOf(body.vx, body.vy);
    }
    this.sayOn(shot.angle);
    // On the side to which he is drawn: he will fly to the other.
    this.placeWords(localx, localy, localx < this.ui.m_scene.width / 2);
  }

  hide(): void {
    this.spokenBand = undefined;
    this.ui.m_aim.visible = this.ui.m_say.visible = false;
  }

  sayAfter({ localx, localy }: FilpCollision): void {
    const { dogdialog1, dogdialog1weight } = VQGachaAddSettingTbl.getCfg()!;
    const lines = dogdialog1.map((text, at) => ({ text, weight: dogdialog1weight[at] }));
    this.say(chance.weighted(lines, ({ weight }) => weight)?.text);
    this.placeWords(localx, localy, localx > this.ui.m_scene.width / 2);
  }

  /** He has an opinion about every angle, and a new one when it changes much. */
  private sayOn(angle: number): void {
    const steepness = RIGHT_ANGLE - Math.abs(angle + RIGHT_ANGLE);
    const band = Math.floor(steepness / OPINION_STEP);
    if (band === this.spokenBand) return;
    this.spokenBand = band;
    const fitting = VQGachaAddDialogTbl.getAllCfg().filter(
      ({ dogangle: [from, to] }) => steepness >= from && steepness <= to,
    );
    const line = chance.weighted(fitting, ({ dogdialogweight }) => dogdialogweight);
    this.say(line?.dogdialog);
  }

  private say(words: string | undefined): void {
    const { m_say } = this.ui;
    m_say.visible = words !== undefined;
    if (!words) return;
    m_say.m_title.text = words;
    m_say.m_t0.play();
  }

  private placeWords(x: number, y: number, isLeft: boolean): void {
    const { m_say, m_scene } = this.ui;
    m_say.m_c1.selectedIndex = Number(isLeft);
    const left = isLeft ? x - m_say.width - APART.x : x + APART.x;
    const most = m_scene.width - m_say.width - EDGE;
    m_say.setXY(clamp(left, EDGE, most), y - m_say.height - APART.y);
  }
}
