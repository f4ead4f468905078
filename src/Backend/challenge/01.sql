-- Who takes part in the daily challenge: his tier this season, and how the last one ended for him.
CREATE TABLE challenger (
    player_id     text PRIMARY KEY,
    season        bigint NOT NULL,
    rank          integer NOT NULL,
    last_update_point integer NOT NULL DEFAULT 0,
    last_time_update_point bigint NOT NULL DEFAULT 0,
    total_spend_ticket integer NOT NULL DEFAULT 0,
    last_season   bigint NOT NULL DEFAULT 0,
    last_point    bigint NOT NULL DEFAULT 0,
    last_ranking_top bigint NOT NULL DEFAULT 0,
    last_rank     integer NOT NULL DEFAULT 0
);

-- Seasons that somebody has won.
CREATE TABLE top_history (
    player_id     text NOT NULL,
    season        bigint NOT NULL,
    rank          integer NOT NULL,
    PRIMARY KEY (player_id, season)
);
