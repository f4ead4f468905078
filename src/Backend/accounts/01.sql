-- Read by SQLite and by PostgreSQL alike, as all scripts are. Times are seconds since 1970 in GMT. A key begins with what spreads the rows best,
-- so that a database of many machines can share them out.

CREATE TABLE player (
    player_id     text PRIMARY KEY,
    name          text NOT NULL,
    created       bigint NOT NULL,
    recovery_hash text NOT NULL UNIQUE,
    -- what he wears; every ranking shows it
    item_code     text NOT NULL DEFAULT '',
    name_changed  bigint NOT NULL DEFAULT 0
);

-- What a player plays on. Its secret is known to it alone; here is only what proves it.
CREATE TABLE device (
    key_hash      text PRIMARY KEY,
    player_id     text NOT NULL,
    type          text NOT NULL DEFAULT ''
);
CREATE INDEX device_of ON device (player_id);

-- What was changed and answered, so that it happens once, however often it is asked.
CREATE TABLE answered (
    player_id     text NOT NULL,
    call_id       text NOT NULL,
    reply         text NOT NULL,
    created       bigint NOT NULL,
    PRIMARY KEY (player_id, call_id)
);

-- What a player may do so often a day, and the tickets he has left.
CREATE TABLE allowance (
    player_id     text NOT NULL,
    kind          text NOT NULL,
    day           bigint NOT NULL,
    number        integer NOT NULL,
    by_ads        integer NOT NULL,
    by_gem        integer NOT NULL,
    PRIMARY KEY (player_id, kind)
);

-- What was bought for a time.
CREATE TABLE pack (
    player_id     text NOT NULL,
    kind          text NOT NULL,
    end_time      bigint NOT NULL,
    PRIMARY KEY (player_id, kind)
);

-- What one server does for all: when it was last done.
CREATE TABLE chore (
    name          text PRIMARY KEY,
    done          bigint NOT NULL
);
