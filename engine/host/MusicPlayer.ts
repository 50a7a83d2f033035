import type { SoundRequest, Voice } from "./SoundOutput";

/** Seconds in which the distance to the wanted volume falls to a third. */
const FADE = { in: 0.5, out: 0.2 };
/** From one page to the next, what lies below both is chosen for a moment: nobody should hear it, nor wait for it. */
const SETTLED_MS = 500;
/** A way has its piece, and its fights have two in turn: a slow phone would compute each for three seconds again. */
const KEPT_PIECES = 3;
/** A pass is said to end this early, so that whoever repeats the piece does it in time. */
const NOTICE_SECONDS = 0.3;
/** So long before its end the next pass is ordered; until then it would only take up memory. */
const AHEAD_SECONDS = 20;
/** Far enough apart to sound wide, too close to be heard as an echo. */
const WIDTH = { seconds: 0.013, level: 0.35 };
const SILENT_SECONDS = 10;
const SILENT_RATE = 8000;

interface Piece {
  buffer: Promise<AudioBuffer>;
  isReady: boolean;
  loading: AbortController;
}

/** The same piece, played anew for its next pass. */
interface NextPass {
  loading: AbortController;
  buffer?: AudioBuffer;
}

interface Playing {
  url: string;
  buffer: AudioBuffer;
  source: AudioBufferSourceNode;
  gain: GainNode;
  /** When this pass began, on the context's clock. */
  since: number;
}

/** Fades pieces in and out, and repeats them without a seam. What is computed differs from pass to pass. */
export class MusicPlayer {
  /** The latest comes last. */
  private readonly pieces = new Map<string, Piece>();
  /** Where each piece goes on once others have been heard; it may have been let go meanwhile. */
  private readonly places = new Map<string, number>();
  /** Begins anew when it is chosen again, with no other between. */
  private last: string | undefined;
  /** Set while its listener hears of the end: a repeat takes it over. */
  private ending: Playing | undefined;
  private next: NextPass | undefined;
  private wide: AudioNode | undefined;

  constructor(
    private readonly context: AudioContext,
    private readonly output: AudioNode,
    private readonly load: (url: string, signal: AbortSignal) => Promise<AudioBuffer>,
  ) {}

  start({ url, loops, volume }: SoundRequest, ended: () => void): Voice {
    const { context } = this;
    let playing: Playing | undefined;
    let mark: ConstantSourceNode | undefined;
    let ahead: ReturnType<typeof setTimeout> | undefined;
    let stopped = false;

    const fadeTo = (level: number, seconds: number) =>
      playing?.gain.gain.setTargetAtTime(level, context.currentTime, seconds);
    const play = (now: Playing) => {
      playing = now;
      fadeTo(volume, FADE.in);
      if (loops === 0) return;
      // A silent source tells the time: it stands still while the context does.
      mark = context.createConstantSource();
      mark.offset.value = 0;
      mark.connect(this.output);
      const end = now.since + loops * now.buffer.duration;
      mark.onended = () => stopped || this.end(now, end, ended);
      mark.start();
      mark.stop(end - NOTICE_SECONDS);
      const left = end - context.currentTime - AHEAD_SECONDS;
      ahead = setTimeout(() => void this.orderNext(now), left * 1000);
    };

    const order = () => {
      if (stopped) return;
      void this.pieceOf(url).buffer.then((buffer) => stopped || play(this.begin(url, buffer)));
    };

    if (this.last !== url) this.last = undefined;
    if (this.ending?.url === url) {
      play(this.goOn(this.ending));
      this.ending = undefined;
    } else setTimeout(order, SETTLED_MS);

    return {
      setVolume: (level) => fadeTo((volume = level), FADE.out),
      stop: () => {
        stopped = true;
        mark?.stop();
        clearTimeout(ahead);
        this.next?.loading.abort();
        this.next = undefined;
        if (!playing) return;
        fadeTo(0, FADE.out);
        playing.source.stop(context.currentTime + FADE.out * 5);
        // A pass that was just taken over has not begun yet.
        const heard = Math.max(0, context.currentTime - playing.since);
        this.places.set(url, heard % playing.buffer.duration);
      },
    };
  }

  private begin(url: string, buffer: AudioBuffer): Playing {
    const { context } = this;
    const place = url === this.last ? 0 : (this.places.get(url) ?? 0) % buffer.duration;
    this.last = url;
    const source = context.createBufferSource();
    const gain = context.createGain();
    source.buffer = buffer;
    source.loop = true;
    gain.gain.value = 0;
    source.connect(gain).connect(isComputed(buffer) ? this.widen() : this.output);
    source.onended = () => gain.disconnect();
    source.start(0, place);
    return { url, buffer, source, gain, since: context.currentTime - place };
  }

  private end(playing: Playing, at: number, ended: () => void): void {
    this.ending = { ...playing, since: at };
    ended();
    if (this.ending) playing.source.loop = false;
    this.ending = undefined;
  }

  /** A file is the same each time. */
  private async orderNext({ url, buffer }: Playing): Promise<void> {
    if (this.next || !isComputed(buffer)) return;
    const next: NextPass = { loading: new AbortController() };
    this.next = next;
    next.buffer = await this.load(url, next.loading.signal).catch(() => undefined);
    if (!next.buffer && this.next === next) this.next = undefined;
  }

  /** With what was played before, if the next pass isn't ready. */
  private goOn(ending: Playing): Playing {
    const { url, source: before, gain, since } = ending;
    const { buffer, loading } = this.next ?? {};
    if (!buffer || !loading) return ending;
    this.next = undefined;
    this.pieces.set(url, { buffer: Promise.resolve(buffer), isReady: true, loading });
    before.loop = false;
    before.onended = null;
    const source = this.context.createBufferSource();
    source.buffer = buffer;
    source.loop = true;
    source.connect(gain);
    source.onended = () => gain.disconnect();
    source.start(since);
    return { ...ending, buffer, source };
  }

  /** What is still being loaded for a piece that has been left is given up. */
  private pieceOf(url: string): Piece {
    const piece = this.pieces.get(url) ?? this.order(url);
    this.pieces.delete(url);
    this.pieces.set(url, piece);
    for (const [otherUrl, other] of this.pieces) {
      if (other === piece || other.isReady) continue;
      other.loading.abort();
      this.pieces.delete(otherUrl);
    }
    const [oldest] = this.pieces.keys();
    if (this.pieces.size > KEPT_PIECES) this.pieces.delete(oldest);
    return piece;
  }

  private order(url: string): Piece {
    const loading = new AbortController();
    const buffer = this.load(url, loading.signal).then(
      (samples) => ((piece.isReady = true), samples),
      (error: unknown) => {
        // Silence still ends, for whoever waits; the next play tries again.
        if (!loading.signal.aborted) console.warn(`Cannot play ${url}:`, error);
        if (this.pieces.get(url) === piece) this.pieces.delete(url);
        return this.context.createBuffer(1, SILENT_SECONDS * SILENT_RATE, SILENT_RATE);
      },
    );
    const piece: Piece = { buffer, loading, isReady: false };
    return piece;
  }

  /** What is added to one ear is taken from the other, so a single speaker plays it as it is. */
  private widen(): AudioNode {
    if (this.wide) return this.wide;
    const { context } = this;
    const [input, merger] = [context.createGain(), context.createChannelMerger(2)];
    const delay = context.createDelay(WIDTH.seconds);
    delay.delayTime.value = WIDTH.seconds;
    input.connect(delay);
    for (const ear of [0, 1]) {
      const side = context.createGain();
      side.gain.value = ear === 0 ? WIDTH.level : -WIDTH.level;
      input.connect(merger, 0, ear);
      delay.connect(side).connect(merger, 0, ear);
    }
    merger.connect(this.output);
    return (this.wide = input);
  }
}

/** In one channel. */
const isComputed = (buffer: AudioBuffer): boolean => buffer.numberOfChannels === 1;
