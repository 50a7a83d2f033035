/** A free player who comes twice a day, by the requests that his phone sends. */
import { eCmdType } from "../../client/message/commands";
import { eTeamtype } from "../../client/message/enums";
import { VQWorldBossTbl } from "../../client/src/tbl";
import { weekday } from "../../client/src/utils/calendar";
import { raiseBeast } from "./beast";
import { claim, collect, draw, morning, openBoxes, shop, shopInTower, tendDog } from "./chores";
import { climb, climbPetTower, hunt, huntBoss, spar } from "./contests";
import { explore, fight } from "./explore";
import { grow, growAtLeisure } from "./grow";
import { helpGuild, march, visitGuildBoss } from "./guild";
import { givePresents } from "./partners";
import { Phone } from "./Phone";
import { searchRelics } from "./relics";
import { dig, turnPages } from "./sideLines";
import { searchTomb } from "./tomb";
import { sellSpares } from "./trade";
import { raiseTreasures } from "./treasures";
import { playInTeam, searchMaze } from "./week";
import { World } from "./World";

// The meals are served by the clock of the device.
process.env.TZ = "Asia/Shanghai";

const HOUR_MS = 3_600_000;
/** A Monday. */
const FIRST_DAY = Date.parse("2027-01-04T00:00:00+08:00");
const FIRST_EVENING = 19;
const [LUNCH, SUPPER] = [12.5, 19];
const POINTS_A_VISIT = 35;
/** The first evening has both visits at once, and three chapters. */
const FIRST_POINTS = 45;
const [TUESDAY, WEDNESDAY, THURSDAY, SATURDAY, SUNDAY] = [2, 3, 4, 6, 7];

export class FreePlayer {
  readonly world = new World(FIRST_DAY + FIRST_EVENING * HOUR_MS);
  readonly phone = new Phone("month", this.world);
  /** What the console has heard, and what a night has changed. */
  readonly faults: string[] = [];
  /** The power of whom the arena has offered him, against his own. */
  readonly rivals: number[] = [];

  constructor() {
    for (const level of ["error", "warn"] as const)
      console[level] = (...parts: unknown[]) => {
        const texts = parts.map((part) => (part instanceof Error ? part.stack : part));
        this.faults.push(texts.join(" "));
      };
    this.phone.logIn();
    this.phone.ask(eCmdType.userCreate);
  }

  /** docs/world.md 4.2. Days are counted from 1. */
  play(day: number): void {
    const midnight = FIRST_DAY + (day - 1) * 24 * HOUR_MS;
    if (day > 1) this.world.passTo(midnight + LUNCH * HOUR_MS);
    this.playAtLunch();
    this.world.passTo(midnight + SUPPER * HOUR_MS);
    this.playAtSupper();
  }

  /** The server starts anew each night, and he is the same after it. */
  async sleep(day: number): Promise<void> {
    this.phone.hangUp();
    const record = JSON.stringify(this.phone.data);
    await this.world.restart();
    if (JSON.stringify(this.phone.data) !== record)
      this.faults.push(`the restart of night ${day} has changed the player`);
    this.phone.logIn();
  }

  private exploreWithCare(): void {
    const { phone } = this;
    const isFirstDay = phone.now * 1000 < FIRST_DAY + 24 * HOUR_MS;
    explore(phone, isFirstDay ? FIRST_POINTS : POINTS_A_VISIT, () => {
      grow(phone);
      claim(phone);
    });
  }

  private playAtLunch(): void {
    const { phone } = this;
    collect(phone);
    morning(phone);
    tendDog(phone);
    this.exploreWithCare();
    hunt(phone);
    huntBoss(phone);
    this.rivals.push(...spar(phone));
    climb(phone);
    climbPetTower(phone);
    helpGuild(phone);
    march(phone);
    this.round();
  }

  private playAtSupper(): void {
    const { phone } = this;
    const today = weekday(phone.now);
    collect(phone);
    tendDog(phone);
    this.exploreWithCare();
    turnPages(phone);
    dig(phone);
    searchTomb(phone);
    searchRelics(phone);
    march(phone);
    if (today === TUESDAY || today === THURSDAY) visitGuildBoss(phone);
    if (today === WEDNESDAY) playInTeam(phone);
    if (today === SATURDAY) searchMaze(phone);
    if (today === SUNDAY) fight(phone, eTeamtype.worldBoss, VQWorldBossTbl.getCfg()?.id ?? 0);
    shop(phone);
    shopInTower(phone);
    sellSpares(phone);
    givePresents(phone);
    this.round();
  }

  /** The last minutes of each visit. */
  private round(): void {
    const { phone } = this;
    openBoxes(phone);
    draw(phone);
    raiseBeast(phone);
    grow(phone);
    // The coins never last for all.
    const steps = [growAtLeisure, raiseTreasures];
    for (const step of weekday(phone.now) % 2 === 0 ? steps : steps.toReversed()) step(phone);
    claim(phone);
  }
}
