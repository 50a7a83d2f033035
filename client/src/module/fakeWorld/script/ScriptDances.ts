import { WorldObjectDirEm } from "../FakeWorldDefines";
import type { WorldObject } from "../worldObject/WorldObject";
import type { WorldObjectData } from "../worldObject/WorldObjectData";
import { ScriptPackages } from "./ScriptPackages";
import { unawaited } from "./Waits";

/** A map's dance without an id serves for any. */
const ANY_ID = 0;

/** What a dance is for, as its objects say in the map. */
export interface DancePlace {
  index: number;
  /** "first", "count", "boss", "failed" or "team". */
  occasion: string;
  /** The count, the boss or the chapter. */
  id: number;
  line: number;
  wave: number;
}

/** Scenes that play on demand, beside the packages. Each wait fails with `Abandoned` when the rooms are cleared. */
export abstract class ScriptDances extends ScriptPackages {
  readonly _squareDanceKey = ["count", "boss", "failed"] as const;
  /** What is still to be played for the present occasion. */
  _squareDanceCtmdIndies: number[] = [];

  private _squareDanceCtmdIndexMap: Record<string, Map<number, number[]> | undefined> = {};
  private _squareDanceFirstCtmdIndex = -1;
  private _teamLines: Record<number, number[][] | undefined> = {};
  private readonly dances = new Map<number, number[]>();

  abstract addOneObject(info: WorldObjectData, x: number, y: number, mapIndex: number): WorldObject;

  /** The dances by battle line and wave. */
  get teamLines(): Readonly<Record<number, readonly (readonly number[])[] | undefined>> {
    return this._teamLines;
  }

  addToDance(object: WorldObject, { index, occasion, id, line, wave }: DancePlace): void {
    const members = this.dances.get(index);
    if (members) return void members.push(object.id);
    this.dances.set(index, [object.id]);
    if (occasion === "first") this._squareDanceFirstCtmdIndex = index;
    else if (occasion === "team") ((this._teamLines[line] ??= [])[wave] ??= []).push(index);
    else {
      const table = (this._squareDanceCtmdIndexMap[occasion] ??= new Map());
      table.set(id, [...(table.get(id) ?? []), index]);
    }
  }

  /** The first object of a dance. */
  getOneCTMDObj(index: number): WorldObject | undefined {
    return this.getCTMDObjs(index).at(0);
  }

  getCTMDObjs(index: number): WorldObject[] {
    return this.dances.get(index)?.flatMap((id) => this.getOneObjectById(id) ?? []) ?? [];
  }

  /** At a higher speed a step counts for several: a dance that is due on the way is not passed over. */
  showSquareDanceByCount(count: number, steps = 1): Promise<void> {
    const [key] = this._squareDanceKey;
    const counts = Array.from({ length: steps }, (_, back) => count - back);
    const due = counts.find((one) => this._squareDanceCtmdIndexMap[key]?.has(one));
    return this.showSquareDance(key, due ?? count);
  }

  /** Square maps are shared, so they number a boss by its `regionId`. */
  showSquareDanceByBossListId(id: number): Promise<void> {
    return this.showSquareDance(this._squareDanceKey[1], id);
  }

  showSquareDanceByBattleFailedChapterId(id: number): Promise<void> {
    return this.showSquareDance(this._squareDanceKey[2], id);
  }

  showSquareFirstDance(): Promise<void> {
    const first = this._squareDanceFirstCtmdIndex;
    return this.showDances(first < 0 ? [] : [first]);
  }

  showTeamBattleDance(line: number, wave: number): Promise<void> {
    return this.showDances(this._teamLines[line]?.[wave] ?? []);
  }

  /** Plays that dance, and then the rest of the queue. */
  executeSquareDance(index: number, done: () => void): void {
    const play = async () => {
      let next: number | undefined = index;
      for (; next !== undefined; next = this._squareDanceCtmdIndies.shift())
        await this.playObjects(this.dances.get(next) ?? []);
      done();
    };
    unawaited(play());
  }

  /** An effect that goes with the object, and plays once. */
  showOneEffect(objId: number, path: string): void {
    const object = this.getOneObjectById(objId);
    if (!path || !object) return;
    const dir = WorldObjectDirEm.LeftDown;
    const skin = { path, scale: 1, playOnceAutoDestroy: true, dir, fixedDir: true, zOrder: 1 };
    this.addOneObject({ skin, stickTo: { pos: object.pos } }, object.x, object.y, object.mapIndex);
  }

  protected override clearScript(): void {
    super.clearScript();
    this.dances.clear();
    this._squareDanceCtmdIndies = [];
    this._squareDanceCtmdIndexMap = {};
    this._squareDanceFirstCtmdIndex = -1;
    this._teamLines = {};
  }

  private showSquareDance(key: string, id: number): Promise<void> {
    const table = this._squareDanceCtmdIndexMap[key];
    const indices = table?.get(id) ?? table?.get(ANY_ID) ?? [];
    return this.showDances(indices.toSorted((a, b) => a - b));
  }

  private async showDances([first, ...rest]: readonly number[]): Promise<void> {
    this._squareDanceCtmdIndies = rest;
    if (first === undefined) return;
    this._isStepFinish = false;
    await this.waits.until((done) => this.executeSquareDance(first, done));
    this._isStepFinish = true;
  }
}
