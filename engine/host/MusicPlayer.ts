import type { SoundRequest, Voice } from "./SoundOutput";

/** Seconds in which the distance to the wanted volume falls to a third. */
const FADE = { in: 0.5, out: 0.2 };
/** From one page to the next, what lies below both is chosen for a moment: nobody should hear it, nor wait for it. */
const SETTLED_MS = 500;
/** The one before comes back after a fight, and need not be computed again. */
const KEPT_PIECES = 2;
/** A pass is said to end this early, so that whoever repeats the piece does it in time. */
const NOTICE_SECONDS = 0.3;
/** Far enough apart to sound wide, too close to be heard as an echo. */
const WIDTH = { seconds: 0.013, level: 0.35 };
const SILENT_SECONDS = 10;
const SILENT_RATE = 8000;

interface Piece {
  buffer: Promise<AudioBuffer>;
  isReady: boolean;
  loading: AbortController;
  /** Where it goes on once another piece has been heard. */
  place: number;
}

interface Playing {
  piece: Piece;
  buffer: AudioBuffer;
  source: AudioBufferSourceNode;
  gain: GainNode;
  /** When this pass began, on the context's clock. */
  since: number;
}

/** Fades pieces in and out, and repeats them without a seam. */
export class MusicPlayer {
  /** The latest comes last. */
  private readonly pieces = new Map<string, Piece>();
  /** Begins anew when it is chosen again, with no other between. */
  private last: Piece | undefined;
  /** Set while its listener hears of the end: a repeat takes it over. */
  private ending: Playing | undefined;
  private wide: AudioNode | undefined;

  constructor(
    private readonly context: AudioContext,
    private readonly load: (url: string, signal: AbortSignal) => Promise<AudioBuffer>,
  ) {}

  start({ url, loops, volume }: SoundRequest, ended: () => void): Voice {
    const { context } = this;
    let playing: Playing | undefined;
    let mark: ConstantSourceNode | undefined;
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
      mark.connect(context.destination);
      const end = now.since + loops * now.buffer.duration;
      mark.onended = () => stopped || this.end(now, end, ended);
      mark.start();
      mark.stop(end - NOTICE_SECONDS);
    };

    const order = () => {
      if (stopped) return;
      const piece = this.pieceOf(url);
      void piece.buffer.then((buffer) => stopped || play(this.begin(piece, buffer)));
    };

    const kept = this.pieces.get(url);
    if (this.last !== kept) this.last = undefined;
    if (this.ending && this.ending.piece === kept) {
      play(this.ending);
      this.ending = undefined;
    } else setTimeout(order, SETTLED_MS);

    return {
      setVolume: (level) => fadeTo((volume = level), FADE.out),
      stop: () => {
        stopped = true;
        mark?.stop();
        if (!playing) return;
        fadeTo(0, FADE.out);
        playing.source.stop(context.currentTime + FADE.out * 5);
        // A pass that was just taken over has not begun yet.
        const heard = Math.max(0, context.currentTime - playing.since);
        playing.piece.place = heard % playing.buffer.duration;
      },
    };
  }

  private begin(piece: Piece, buffer: AudioBuffer): Playing {
    const { context } = this;
    const place = piece === this.last ? 0 : piece.place;
    this.last = piece;
    const source = context.createBufferSource();
    const gain = context.createGain();
    source.buffer = buffer;
    source.loop = true;
    gain.gain.value = 0;
    source
      .connect(gain)
      .connect(buffer.numberOfChannels === 1 ? this.widen() : context.destination);
    source.onended = () => gain.disconnect();
    source.start(0, place);
    return { piece, buffer, source, gain, since: context.currentTime - place };
  }

  private end(playing: Playing, at: number, ended: () => void): void {
    this.ending = { ...playing, since: at };
    ended();
    if (this.ending) playing.source.loop = false;
    this.ending = undefined;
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
    const piece: Piece = { buffer, loading, isReady: false, place: 0 };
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
    merger.connect(context.destination);
    return (this.wide = input);
  }
}
