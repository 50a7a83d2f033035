import { clock } from "../../../engine/core";
import { type DisplayNode, stage } from "../../../engine/display";
import { device, sound } from "../../../engine/host";
import { SoundEnum } from "../../message/enums";
import { single } from "../single";
import { VQSoundTbl } from "../tbl/config";
import { isSmallIPhone } from "../utils/isSmallIPhone";
import { LocalEnum, LocalUtil } from "../utils/LocalUtil";
import { FGUIManager } from "./FGUI/FGUIManager";
import type { FUIBase } from "./FGUI/FUIBase";
import { firstSounds } from "./firstSounds";

const REPEAT_GUARD_MS = 100; // ten coins that land together chime once
const CLICK_SOUND = 100;
/** A level, or a little more power. */
export const GROWTH_SOUND = 10184;
/** What is celebrated with a melody. */
const FANFARE =
  /\/(end_\w+|gain_(great|new\d|reward|way)|luck_(many|risen?)|way_title|\w+_solved)\.\w+$/;
/** Tells of a deed of his, unlike blows, coins and paper. */
const DEED = /\/(craft|end|gain(?!_fly)|luck|puzzle|pipe|boxes)_\w+\.\w+$/;
/** Better late than never, as long as he still looks at what it is for. */
const FANFARE_LATEST_MS = 2000;
/** What rings so soon after another belongs to the same deed, as the cards of one draw do. */
const ONE_DEED_MS = 250;
/** The answer to a deed may take so long to show in his power. */
const DEED_TOLD_MS = 1000;
/** More than there are openings: the top layer lies over the other. */
const OVER_ALL = 1e9;

/** Screens with a music of their own. */
export enum SoundSceneName {
  DogHouse = "DogHouse",
  ElementGame = "ElementGame",
  Dianlu = "Dianlu",
  HuoShop = "HuoShop",
}

const SCENE_MUSIC: Record<SoundSceneName, number> = {
  DogHouse: 206,
  ElementGame: 45200,
  Dianlu: 45201,
  HuoShop: 43400,
};

/** Effects and the one background music, by the ids of the sound table. */
export class SoundUtils {
  static _isdownSound = false;

  static get ins(): SoundUtils {
    return single(SoundUtils);
  }

  static isdownSound(): boolean {
    if (device.onIOS) SoundUtils._isdownSound = isSmallIPhone();
    return SoundUtils._isdownSound;
  }

  nowChapterBgm: number | undefined;
  /** Takes the place of the chapter's while a fortune runs. */
  fortuneBgm: number | undefined;
  /** The music of each open scene and view that has one, the uppermost last. */
  readonly ofViews = new Map<unknown, number>();
  private readonly id2Tim = new Map<number, number>();
  private deedAt = -Infinity;
  private fanfare: { url: string; askedAt: number } | undefined;
  private _isPlaySound = !LocalUtil.getAnyLocal(LocalEnum.soundOff);
  private _isPlayMusic = !LocalUtil.getAnyLocal(LocalEnum.musicOff);
  private _curBgSound = "";
  private _curBgVolume = 1;
  private _curBgSoundId: number | undefined;

  /** Nothing before the first music. */
  get curBgSoundId(): number | undefined {
    return this._curBgSoundId;
  }

  get isPlaySound(): boolean {
    return this._isPlaySound;
  }
  /** Switching off also ends the effects that are sounding, some of which have no end. */
  set isPlaySound(on: boolean) {
    this._isPlaySound = on;
    LocalUtil.setAnyLocal(LocalEnum.soundOff, on ? undefined : true);
    if (!on) for (const id of this.id2Tim.keys()) this.stopSoundById(id);
  }

  get isPlayMusic(): boolean {
    return this._isPlayMusic;
  }
  set isPlayMusic(on: boolean) {
    if (on === this._isPlayMusic) return;
    this._isPlayMusic = on;
    LocalUtil.setAnyLocal(LocalEnum.musicOff, on ? undefined : true);
    sound.musicMuted = !on;
    if (on) this.playCurBgMusic();
    else sound.stopMusic();
  }

  /** The path of the sound; null for an id without a row, nothing for one that has just been played. */
  playSoundById(id: number): string | null | undefined {
    if (clock.now - (this.id2Tim.get(id) ?? -Infinity) < REPEAT_GUARD_MS) return undefined;
    this.id2Tim.set(id, clock.now);
    const row = VQSoundTbl.getCfg(id);
    if (!row) return null;
    this.playSound(row.res, row.loops, row.volume);
    return row.res;
  }

  /** He has grown stronger, and what he has done for it has no sound of its own. */
  playGrowth(): void {
    if (!this.hasDeedRung) this.playSoundById(GROWTH_SOUND);
  }

  /** Something has come into his bag, and neither it nor what he has done for it has been heard. */
  playGain(): void {
    const { VQ_ITEM_FLY_SOUND } = SoundEnum;
    const lastAt = this.id2Tim.get(VQ_ITEM_FLY_SOUND) ?? -Infinity;
    if (!this.hasDeedRung && clock.now - lastAt > DEED_TOLD_MS)
      this.playSoundById(VQ_ITEM_FLY_SOUND);
  }

  private get hasDeedRung(): boolean {
    return this.deedAt >= Math.max(stage.input.lastTapTime, clock.elapsed - DEED_TOLD_MS);
  }

  /** What goes on below the windows and pages that he has opened over the exploration is not heard. */
  playFor(source: DisplayNode, id: number): void {
    if (!FGUIManager.ins.isBelowHisOwn(source)) this.playSoundById(id);
  }

  playSound(url: string, loops = 1, volume = 1): void {
    console.log("sound  ", url);
    if (!this._isPlaySound) return;
    if (DEED.test(url)) this.deedAt = clock.elapsed;
    if (!FANFARE.test(url)) sound.playSound(url, { loops, volume });
    else if (this.beginFanfare(url))
      sound.playSound(url, { loops, volume, latestMs: FANFARE_LATEST_MS });
  }

  /** Gets what he will hear first, so that it comes in time. One by one: what sounds meanwhile waits for no more than one. */
  async prepareFirst(): Promise<void> {
    for (const url of firstSounds) if (this._isPlaySound) await sound.prepare(url);
  }

  stopSoundById(id: number): void {
    const row = VQSoundTbl.getCfg(id);
    if (!row || row.res === this._curBgSound) return;
    sound.stopSound(row.res);
    if (row.res === this.fanfare?.url) this.fanfare = undefined;
  }

  playClick(): void {
    this.playSoundById(CLICK_SOUND);
  }

  /** Another id for the file that is playing changes nothing. */
  playMusicById(soundId: number | undefined): void {
    const row = soundId === undefined ? undefined : VQSoundTbl.getCfg(soundId);
    if (!row || row.res === this._curBgSound) return;
    this._curBgSoundId = soundId;
    this._curBgSound = row.res;
    this._curBgVolume = row.volume;
    sound.stopMusic();
    this.playCurBgMusic();
  }

  /** The same music can be started again afterwards. */
  stopMusic(): void {
    this._curBgSound = "";
    sound.stopMusic();
  }

  playCurBgMusic(): void {
    this.playCurBgMusicFunc();
  }

  playCurBgMusicFunc(): void {
    if (!this._isPlayMusic || !this._curBgSound) return;
    sound.muted = false;
    const done = () => this.playMusicComplete();
    sound.playMusic(this._curBgSound, { loops: 1, volume: this._curBgVolume, done });
  }

  /** Two screens of one scene that can be open together name themselves as its owners. */
  changeScene(scene: SoundSceneName, owner: unknown = scene): void {
    this.enter(owner, SCENE_MUSIC[scene]);
  }

  /** A page whose files come after those of the window over it is heard when that closes. */
  enter(owner: unknown, id: number): void {
    const { ofViews } = this;
    const above = [...ofViews].filter(([other]) => orderOf(other) > orderOf(owner));
    for (const [view, music] of [[owner, id] as const, ...above]) {
      ofViews.delete(view);
      ofViews.set(view, music);
    }
    this.playMusicById([...ofViews.values()].at(-1));
  }

  /** A screen plays music of its own. */
  get isAwayFromChapter(): boolean {
    return this.ofViews.size > 0;
  }

  /** Leaves `exitScene`, and plays what is still open, or the chapter's. */
  recoverChapterMusic(exitScene?: SoundSceneName, owner: unknown = exitScene): void {
    this.ofViews.delete(owner);
    this.playMusicById([...this.ofViews.values()].at(-1) ?? this.fortuneBgm ?? this.nowChapterBgm);
  }

  setChapterBgm(id: number, play = true): void {
    this.nowChapterBgm = id;
    if (play && !this.isAwayFromChapter) this.playMusicById(id);
  }

  nosound(): boolean {
    return device.onPC || !device.online;
  }

  /** One sounds at a time: of one deed's the first, else the latest, for what he sees now. */
  private beginFanfare(url: string): boolean {
    const { fanfare } = this;
    if (fanfare && clock.now - fanfare.askedAt < ONE_DEED_MS) {
      fanfare.askedAt = clock.now;
      return false;
    }
    if (fanfare) sound.stopSound(fanfare.url);
    this.fanfare = { url, askedAt: clock.now };
    return true;
  }

  private playMusicComplete(): void {
    this.playCurBgMusic();
  }
}

/** A scene has none: it lies above all that was open before it. */
function orderOf(owner: unknown): number {
  const { winShell, isTopLayer } = (owner ?? {}) as Partial<FUIBase>;
  return (winShell?.order ?? NaN) + (isTopLayer ? OVER_ALL : 0);
}
