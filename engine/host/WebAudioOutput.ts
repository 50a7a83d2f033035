import type { MusicPlayer } from "./MusicPlayer";
import type { SoundOutput, SoundRequest, Voice } from "./SoundOutput";
import { inTurn } from "./turns";

const FADE_SECONDS = 0.02; // hides the click of a sudden change of volume
/** A sound that is stopped dies away like a string under a hand: this is how soon it has fallen to a third. */
const DAMPING_SECONDS = 0.06;
/** Decibels and seconds. */
const LIMITER = { threshold: -3, knee: 0, ratio: 20, attack: 0.002, release: 0.1 };
/** A limiter of these settings also raises all by 1.7 dB: this takes it back. */
const LIMITER_LEVEL = 0.82;
const COPIED_AT_ONCE = 2 ** 17; // samples; a whole piece would hold up a frame
const TOUCHES = ["pointerup", "touchend", "keydown"]; // what browsers take as leave to make sound

/** One channel of a sound that was computed. */
export interface Samples {
  samples: Float32Array<ArrayBuffer>;
  rate: number;
  /** How long one take of an effect is, where several stand in a row; a round of music, which rings on after it. */
  seconds?: number;
  /** Of a piece of music: the seconds for which it is silent after every second round. */
  rest?: number;
}

export interface Recording {
  buffer: AudioBuffer;
  seconds: number;
  rest?: number;
}

/** The address of a sound's file, or what computes a sound that has none. */
export type SoundSource = string | ((signal: AbortSignal) => Promise<Samples>);

/** Plays through the browser. It is silent until the first touch and while the page is hidden. */
export class WebAudioOutput implements SoundOutput {
  private context: AudioContext | undefined;
  private player: MusicPlayer | undefined;
  /** There with the context. All that sounds goes through it. */
  private limiter!: AudioNode;
  private readonly effects = new Map<string, Promise<Recording>>();
  /** Those of them that need no waiting for. */
  private readonly atHand = new Map<string, Recording>();
  private readonly waiting = new Set<(context: AudioContext) => void>();
  /** Music that waits for the first touch. */
  private first: { url: string; loading: AbortController; samples?: Promise<Samples> } | undefined;

  constructor(private readonly sourceOf: (url: string) => SoundSource) {
    for (const touch of TOUCHES) window.addEventListener(touch, () => this.wake(), true);
    document.addEventListener("visibilitychange", () => {
      if (document.hidden) void this.context?.suspend();
      else if (this.context) this.wake();
    });
    if (navigator.userActivation?.hasBeenActive) this.wake();
  }

  start(request: SoundRequest, ended: () => void): Voice {
    let voice: Voice | undefined;
    let stopped = false;
    const begin = (context: AudioContext) =>
      (voice =
        request.music && this.player
          ? this.player.start(request, ended)
          : this.startEffect(request, context, ended));

    const lasts = request.music || request.loops === 0;
    // An effect that cannot be heard now is dropped: later it would come at the wrong moment.
    if (!lasts && (!this.context || document.hidden)) queueMicrotask(() => stopped || ended());
    else if (this.context && (this.player || !request.music)) begin(this.context);
    else {
      this.waiting.add(begin);
      if (request.music) this.first = { url: request.url, loading: new AbortController() };
    }

    return {
      setVolume: (volume) => (voice ? voice.setVolume(volume) : (request.volume = volume)),
      stop: () => {
        stopped = true;
        this.waiting.delete(begin);
        if (request.music) this.forgetFirst();
        voice?.stop();
      },
    };
  }

  composeFirst(): void {
    const { first } = this;
    const source = first && this.sourceOf(first.url);
    if (!first || typeof source !== "function") return;
    first.samples ??= source(first.loading.signal);
    first.samples.catch(() => {}); // whoever plays it hears of it
  }

  /** Before the first touch nobody needs it. */
  async prepare(url: string): Promise<void> {
    if (this.context) await this.effectOf(url, this.context);
  }

  private forgetFirst(): void {
    this.first?.loading.abort();
    this.first = undefined;
  }

  private takeFirst(url: string, signal: AbortSignal): Promise<Samples> | undefined {
    const { first } = this;
    if (first?.url !== url) return undefined;
    this.first = undefined;
    signal.addEventListener("abort", () => first.loading.abort());
    return first.samples;
  }

  private wake(): void {
    this.context ??= this.makeContext();
    const { context } = this;
    // Whatever its state: one that is being suspended still reads "running". During a call it refuses.
    context.resume().catch(() => {});
    // Without it the next touch tries again.
    if (!this.player) this.fetchPlayer(context).catch((error: unknown) => console.warn(error));
  }

  private makeContext(): AudioContext {
    const context = new AudioContext();
    this.limiter = limit(context);
    return context;
  }

  /** The music's part of the script comes with the music. */
  private async fetchPlayer(context: AudioContext): Promise<void> {
    const { MusicPlayer } = await import("./MusicPlayer");
    this.player ??= new MusicPlayer(context, this.limiter, (url, signal) =>
      this.load(url, context, signal),
    );
    for (const begin of this.waiting) begin(context);
    this.waiting.clear();
  }

  private startEffect(request: SoundRequest, context: AudioContext, ended: () => void): Voice {
    let { volume } = request;
    let over = false;
    let playing: { source: AudioBufferSourceNode; gain: GainNode } | undefined;
    const fadeTo = (level: number, seconds = FADE_SECONDS) =>
      playing?.gain.gain.setTargetAtTime(level, context.currentTime, seconds);

    const end = () => {
      playing?.gain.disconnect();
      if (!over) ended();
      over = true;
    };
    // On a slow line its file is missing. During a call the context's clock stands, and all that was
    // started meanwhile would begin at once when it goes on.
    const dropMissed = () => {
      if (!playing || context.state !== "running") end();
    };
    if (request.loops > 0) setTimeout(dropMissed, request.latestMs);

    const begin = ({ buffer, seconds }: Recording) => {
      if (over) return;
      const takes = Math.round(buffer.duration / seconds);
      const source = context.createBufferSource();
      const gain = context.createGain();
      source.buffer = buffer;
      source.loop = request.loops !== 1;
      gain.gain.value = volume;
      source.connect(gain).connect(this.limiter);
      source.onended = end;
      if (takes > 1) source.start(0, Math.floor(Math.random() * takes) * seconds, seconds);
      else source.start();
      if (request.loops > 1) source.stop(context.currentTime + buffer.duration * request.loops);
      playing = { source, gain };
    };
    const atHand = this.atHand.get(request.url);
    // A promise would have it wait for all that the tap does.
    if (atHand) begin(atHand);
    else void this.effectOf(request.url, context).then(begin);

    return {
      setVolume: (level) => fadeTo((volume = level)),
      stop: () => {
        over = true;
        fadeTo(0, DAMPING_SECONDS);
        playing?.source.stop(context.currentTime + DAMPING_SECONDS * 5);
      },
    };
  }

  private effectOf(url: string, context: AudioContext): Promise<Recording> {
    let effect = this.effects.get(url);
    if (!effect) {
      effect = this.load(url, context).then(
        (recording) => {
          this.atHand.set(url, recording);
          return recording;
        },
        (error: unknown) => {
          // Silence still ends, for whoever waits; the next play tries again.
          console.warn(`Cannot play ${url}:`, error);
          this.effects.delete(url);
          const buffer = context.createBuffer(1, context.sampleRate, context.sampleRate);
          return { buffer, seconds: buffer.duration };
        },
      );
      this.effects.set(url, effect);
    }
    return effect;
  }

  private async load(
    url: string,
    context: AudioContext,
    signal = new AbortController().signal,
  ): Promise<Recording> {
    const source = this.sourceOf(url);
    if (typeof source === "string") {
      const response = await fetch(source, { signal });
      if (!response.ok) throw new Error(`${source} answers ${response.status}`);
      const buffer = await context.decodeAudioData(await response.arrayBuffer());
      return { buffer, seconds: buffer.duration };
    }
    const { samples, rate, seconds, rest } = await (this.takeFirst(url, signal) ?? source(signal));
    const buffer = context.createBuffer(1, samples.length, rate);
    for (let at = 0; at < samples.length; at += COPIED_AT_ONCE) {
      const copy = () => buffer.copyToChannel(samples.subarray(at, at + COPIED_AT_ONCE), 0, at);
      // An effect is no long work, and must not wait behind all that a new screen has to do.
      if (at === 0) copy();
      else await inTurn("next", copy);
    }
    return { buffer, seconds: seconds ?? buffer.duration, rest };
  }
}

/** Ten sounds at once stay below what a loudspeaker takes; a few pass as they are. */
function limit(context: AudioContext): AudioNode {
  const limiter = context.createDynamicsCompressor();
  for (const [name, value] of Object.entries(LIMITER))
    limiter[name as keyof typeof LIMITER].value = value;
  const level = context.createGain();
  level.gain.value = LIMITER_LEVEL;
  limiter.connect(level).connect(context.destination);
  return limiter;
}
